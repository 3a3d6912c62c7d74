import { computed, ref, watch } from 'vue'
import { birthChoices, chooseBirths } from '@/core/births/chooseBirths'
import { usePage } from '@/platform/pages'
import { useBirthInfos } from '@/store/birthInfos'

/**
 * For a page that is about one person or about two, as `Segments` of '单人' and '双人' lets the user choose. Without a
 * pair the second has one chosen first.
 */
export function useOneOrTwo() {
  const page = usePage()
  const births = useBirthInfos()
  const isPair = ref(false)
  const hasPair = computed(() => births.coChartBirths.length === 2)

  const tab = computed({
    get: () => Number(isPair.value),
    set(chosen) {
      if (chosen && !hasPair.value) return void chooseBirths([births.chartBirth], birthChoices.pair)
      isPair.value = chosen === 1
      page.scroller?.scrollTo({ top: 0, behavior: 'instant' })
    }
  })
  // Whoever has been chosen is shown.
  watch(
    () => births.chartBirth,
    () => (isPair.value = false)
  )
  watch(
    () => births.coChartBirths,
    () => (isPair.value = hasPair.value)
  )
  return { isPair, tab, shownBirths: computed(() => (isPair.value ? births.coChartBirths : [births.chartBirth])) }
}

import { computed } from 'vue'
import { s2t } from '@/core/words/s2t'
import { toast } from '@/platform/feedback'
import { goBack, onPageShow, openPage } from '@/platform/pages'
import { useBirthInfos, type BirthInfo } from '@/store/birthInfos'

/** To the list of births, where others can take the place of these. */
export const chooseBirths = (selectedBirthList: readonly BirthInfo[], type = selectedBirthList.length) =>
  openPage(`/pagesA/birth-list/birth-list?type=${type}`, { selectedBirthList })

/** The two people, A and B, whom a page compares. Without them it has them chosen first. */
export function useBirthPair() {
  const births = useBirthInfos()
  const pair = computed(() => births.coChartBirths)
  const isPair = computed(() => pair.value.length === 2)
  const chooseTwo = () => chooseBirths(pair.value, 2)

  /** Who then comes back from the list without a choice wants to leave. */
  let hasAsked = false
  onPageShow(() => {
    if (isPair.value) return
    if (hasAsked) return goBack()
    hasAsked = true
    toast(s2t('生日信息不全'))
    return chooseTwo()
  })
  return { pair, isPair }
}

import { computed, shallowRef, watch } from 'vue'
import type { BaziBaseBody, BaziBody, BaziPillar, BaziReply } from '@korvani/contract'
import { s2t } from '@/core/s2t'
import { useReply } from '@/core/useReply'
import { toast } from '@/platform/feedback'
import { selectedDecade, selectionAt, yearsOf, type BaziSelection } from './selection'

export type BaziPeriods = ReturnType<typeof usePeriods>

/** A pillar on the board, with what stands above it. */
export interface BaziColumn {
  title: string
  zhu: BaziPillar
}

/**
 * The decade, year and month that stand beside the four pillars. Each chart begins with those of its moment. A choice
 * shows at once in its row, and on the board as soon as all of its pillars are known.
 */
export function usePeriods(chart: () => BaziReply, askedWith: () => BaziBody, withHandover: () => boolean) {
  const date = () => askedWith().transit_date
  const chosen = shallowRef<BaziSelection>(selectionAt(chart(), date()))
  watch(chart, (now) => {
    chosen.value = selectionAt(now, date(), chosen.value)
    // Whoever asks for the chart again wants to see what did not come with it, too.
    for (const { problem, load } of [years, months]) if (problem.value) void load()
  })

  const asked = () => ({ ...withoutPalaces(askedWith()), day_gan: chart().sizhu.day_zhu.gan })
  const years = useReply('/Bazi/GetLiuNian', () => {
    const { first, last } = yearsOf(chart(), chosen.value.decade, withHandover())
    return { body: { ...asked(), year_start: first, year_end: last }, look: undefined }
  })
  const months = useReply('/Bazi/GetLiuYue', () => {
    const { year } = chosen.value
    return { body: { ...asked(), year }, look: year }
  })
  void years.load()
  void months.load()
  watch([years.problem, months.problem], ([one, other]) => {
    const failure = one ?? other
    if (failure) toast(s2t(failure.words || '请求失败'))
  })

  const flowing = computed<{ of: BaziReply; columns: BaziColumn[] }>((before) => {
    const isComing = years.busy.value || months.busy.value
    if (isComing && before?.of === chart()) return before
    const { decade, year, month } = chosen.value
    const ofDecade = { title: decade < 0 ? '小运' : '大运', zhu: (chart().dayun_list[decade] ?? chart().xiaoyun).zhu }
    if (isComing) return { of: chart(), columns: [ofDecade] }
    const ofYear = years.shown.value?.data.find((entry) => entry.year === year)?.zhu
    const ofMonth = months.shown.value?.look === year ? months.shown.value.data[month]?.zhu : undefined
    return {
      of: chart(),
      columns: [
        ofDecade,
        ...(ofYear ? [{ title: '流年', zhu: ofYear }] : []),
        ...(ofMonth ? [{ title: '流月', zhu: ofMonth }] : [])
      ]
    }
  })

  return {
    chosen,
    years: computed(() => years.shown.value?.data),
    months: computed(() => months.shown.value?.data),
    /** The pillars of the decade, the year and the month; the later ones may be missing. */
    flowing: computed(() => flowing.value.columns),
    chooseDecade(decade: number) {
      chosen.value = selectedDecade(chart(), decade, date(), chosen.value.month, withHandover())
    },
    /** Until the years of a newly chosen decade are there, the former ones still stand in the row. */
    chooseYear(year: number) {
      const { first, last } = yearsOf(chart(), chosen.value.decade, withHandover())
      if (year >= first && year <= last) chosen.value = { ...chosen.value, year }
    },
    chooseMonth: (month: number) => (chosen.value = { ...chosen.value, month })
  }
}

function withoutPalaces(body: BaziBody): BaziBaseBody {
  const base: Partial<BaziBody> = { ...body }
  for (const field of ['ming_type', 'ming_zhi', 'shen_type', 'shen_zhi', 'show_info'] as const) delete base[field]
  return base as BaziBaseBody
}

import { computed, inject, onActivated, onDeactivated, ref, watch, type InjectionKey } from 'vue'
import { refusalCodes, type Body, type Path } from '@korvani/contract'
import { useReply } from '@/core/requests/useReply'
import { s2t } from '@/core/words/s2t'
import { toast } from '@/platform/feedback'
import { onPageLoad, onPullDown } from '@/platform/pages'
import { useBirthInfos, type BirthInfo } from '@/store/birthInfos'

/** Whose charts the page shows, as `ChartPage` has them. */
export const ownersKey: InjectionKey<() => readonly BirthInfo[]> = Symbol('owners')

/**
 * The chart of a tab. It is asked for when the tab opens, when the page is pulled down, and whenever its body changes:
 * once for all that changes together, and only the newest answer counts. Behind another tab, in `<KeepAlive>`, it stays as
 * it is and asks for nothing.
 *
 *   const { data, askedWith, busy, problem, load } = useChartReply('/Bazi/GetBazi', () => ({ … }))
 *
 * For another moment or setting the former chart stays until the new one is there, and `isStale` tells so. That of
 * somebody else goes at once.
 */
export function useChartReply<P extends Path, Look = undefined>(
  path: P | (() => P),
  body: () => Body<P>,
  {
    look,
    kind,
    showsProblem = false,
    ...options
  }: {
    /** What the chart is drawn with. It stays with it until there is a new one. */
    look?: () => Look
    /** Names the chart where several take turns: the former one goes at once when another is chosen, like a person's. */
    kind?: () => string
    /**
     * The page shows in the chart's place what keeps a new one away, or only that there can be none. Elsewhere the former
     * chart stays, and a passing word tells it.
     */
    showsProblem?: boolean | 'refusals'
    query?: Record<string, string>
    textOf?: (body: Body<P>) => string
    /** So many charts are at hand for whoever goes back to them. */
    keeps?: number
  } = {}
) {
  const isShown = ref(true)
  onActivated(() => (isShown.value = true))
  onDeactivated(() => (isShown.value = false))

  const births = useBirthInfos()
  const owners = inject(ownersKey, () => [births.chartBirth])
  const { shown, isStale, busy, problem, load } = useReply(
    path,
    () => ({ body: body(), look: look?.() as Look, whose: [...owners().map(birthText), kind?.()].join() }),
    { ...options, isShown: () => isShown.value }
  )
  onPageLoad(load)
  onPullDown(() => isShown.value && load())

  const data = computed(() => shown.value?.data)
  const isPassing = computed(() => {
    const isShown = showsProblem === 'refusals' ? isRefused(problem.value?.code) : showsProblem
    return Boolean(problem.value && data.value && !isShown)
  })
  watch(problem, (failure) => {
    if (failure && isPassing.value) toast(s2t(failure.words || '请求失败'))
  })
  return {
    data,
    look: computed(() => shown.value?.look),
    /** What the chart that stands there was asked for with. */
    askedWith: computed(() => shown.value?.body),
    isStale,
    busy,
    problem: computed(() => (isPassing.value ? undefined : problem.value)),
    load
  }
}

/** A chart that is refused stays so. */
const isRefused = (code?: number) => code === refusalCodes.refused || code === refusalCodes.noHouses

/** A birth whose time is corrected has another chart; one that gets a new remark has not. */
export const birthText = ({ id, sex, date, time, birthZone, summer, lat, lng }: BirthInfo) =>
  [id, sex, date, time, birthZone, summer, lat, lng].join()

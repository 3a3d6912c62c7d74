import { onActivated, onDeactivated, ref } from 'vue'
import type { ChartName } from '@korvani/contract'
import { onPageLoad, onPullDown } from '@/platform/pages'
import { useChartReply } from './useChartReply'

/**
 * The chart of a tab that is a component of its own, one a kind, in `<KeepAlive>`: there at once when the user returns,
 * and without a question while it stands behind another.
 *
 *   const { shown, busy, problem, load } = useChartTab('compare', () => ({ body: compareRequest(), look: { setting } }))
 */
export function useChartTab<Look extends object>(name: ChartName, wish: Parameters<typeof useChartReply<Look>>[1]) {
  const isShown = ref(true)
  onActivated(() => (isShown.value = true))
  onDeactivated(() => (isShown.value = false))

  const reply = useChartReply(name, wish, () => isShown.value)
  onPageLoad(reply.load)
  onPullDown(() => isShown.value && reply.load())
  return reply
}

import { computed } from 'vue'
import type { Body, ChartDataReply, ChartName } from '@korvani/contract'
import { useReply } from '@/core/requests/useReply'
import { requestText } from './requestText'

/**
 * The chart of one kind, as `wish` asks for it. It is asked for anew as soon as something changes that it is
 * made of, and stays until the answer is there. With it stays the `look` that it was made with: presets, above all.
 *
 * One component a kind, kept alive behind the others, makes a tab that is there at once when the user returns:
 * `isShown` tells it apart, and what nobody looks at asks for nothing.
 */
export function useChartReply<Look extends object>(
  name: ChartName,
  wish: () => { body: Body<'/Astro/ChartData'>; look: Look },
  isShown = () => true
) {
  const reply = useReply('/Astro/ChartData', wish, {
    query: { chartName: name },
    textOf: (body) => requestText(name, body),
    isShown
  })
  const shown = computed<(Look & { chart: ChartDataReply }) | undefined>(
    () => reply.shown.value && { ...reply.shown.value.look, chart: reply.shown.value.data }
  )
  return { ...reply, shown }
}

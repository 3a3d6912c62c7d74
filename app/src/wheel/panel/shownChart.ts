import type { ChartDataReply } from '@korvani/contract'

/**
 * What a panel shows of a reply: first a chart alone, then what is laid around it. A return already has the birth around it,
 * and comes with a second pair of rings.
 */
export function shownChart(reply: ChartDataReply | undefined, isSecond = false) {
  const { single_chart: single, double_chart: double, double_chart2: further } = reply ?? {}
  const [first, second] = further ? [double, further] : [single, double]
  return isSecond ? second : first
}

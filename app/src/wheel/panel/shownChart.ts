import type { ChartDataReply } from '@korvani/contract'

/**
 * What a panel shows of a reply: first a chart alone, then what is laid around it. A return already has the birth around it,
 * and comes with a second pair of rings.
 */
export function shownChart(reply: ChartDataReply | undefined, isSecond = false) {
  return reply?.[shownName(reply, isSecond)]
}

/** Why it cannot be drawn, where the other one can. */
export const shownRefusal = (reply: ChartDataReply | undefined, isSecond = false) =>
  reply?.refusals?.[shownName(reply, isSecond)]

function shownName({ double_chart2, refusals }: ChartDataReply, isSecond: boolean) {
  const hasPairs = double_chart2 || refusals?.double_chart2
  const [first, second] = hasPairs
    ? (['double_chart', 'double_chart2'] as const)
    : (['single_chart', 'double_chart'] as const)
  return isSecond ? second : first
}

import type { ChartDataReply, DoubleChart, SingleChart } from '@korvani/contract'
import { openPage } from '@/platform/pages'
import type { ChartKind } from '@/store/chartSettingKinds'
import { shownChart } from '@/wheel/panel/shownChart'

/** The chart whose tables are wanted, with the kind whose presets they follow. */
export type ChartParams =
  { name: ChartKind; chartDouble: false; data: SingleChart } | { name: ChartKind; chartDouble: true; data: DoubleChart }

/** Opens the tables of the chart that is on show. The page finds it in `onPageLoad((query, { pageParams }) => …)`. */
export function openChartParams(name: ChartKind, reply: ChartDataReply | undefined, isDouble: boolean) {
  const data = shownChart(reply, isDouble)
  if (!data) return
  const pageParams: ChartParams =
    data.type === 1 ? { name, chartDouble: true, data } : { name, chartDouble: false, data }
  return openPage('/pagesA/chart-params/chart-params', { pageParams })
}

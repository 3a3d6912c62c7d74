import type { ChartDataReply, DoubleChart, SingleChart } from '@korvani/contract'
import { openPage } from '@/platform/pages'
import type { ChartKind } from '@/store/chartSettingKinds'

/** The chart whose tables are wanted, with the kind whose presets they follow. */
export type ChartParams =
  { name: ChartKind; chartDouble: false; data: SingleChart } | { name: ChartKind; chartDouble: true; data: DoubleChart }

/** Opens the tables of the chart that is on show. The page finds it in `onPageLoad((query, { pageParams }) => …)`. */
export function openChartParams(name: ChartKind, reply: ChartDataReply | undefined, isDouble: boolean) {
  const { single_chart: single, double_chart: double } = reply ?? {}
  const open = (pageParams: ChartParams) => openPage('/pagesA/chart-params/chart-params', { pageParams })
  if (isDouble && double) return open({ name, chartDouble: true, data: double })
  if (single) return open({ name, chartDouble: false, data: single })
}

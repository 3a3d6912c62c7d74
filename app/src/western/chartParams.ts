import type { DoubleChart, SingleChart } from '@korvani/contract'
import { openPage } from '@/platform/pages'
import type { ChartKind } from '@/store/chartSettingKinds'

/** The chart whose tables are wanted, with the kind whose presets they follow. */
export type ChartParams =
  { name: ChartKind; chartDouble: false; data: SingleChart } | { name: ChartKind; chartDouble: true; data: DoubleChart }

/** Opens the tables of a chart that is on show. The page finds it in `onPageLoad((query, { pageParams }) => …)`. */
export const openChartParams = (pageParams: ChartParams) =>
  openPage('/pagesA/chart-params/chart-params', { pageParams })

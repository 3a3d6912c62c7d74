import type { Component } from 'vue'
import type { ClassicalChartName } from '@korvani/contract'
import type { ChartKind } from '@/store/chartSettingKinds'
import { partOfPage } from '@/ui/states/partOfPage'
import type { TimingHost } from './useTimingHost'

/** A technique, as the page shows it. */
export interface TimingTab {
  label: string
  name: ClassicalChartName
  /** Whose presets the wheel with one ring follows, and the one with two. */
  single?: ChartKind
  double?: ChartKind
  /** Its introduction in the library. */
  article: number
  /** Takes the `host` and its own `tab`, and does the rest itself. */
  view: Component<{ host: TimingHost; tab: TimingTab }>
}

const directions = partOfPage(() => import('./directions/DirectionsTab.vue'))
const arabic = partOfPage(() => import('./arabic/ArabicTab.vue'))
const decennials = partOfPage(() => import('./decennials/DecennialsTab.vue'))
const releasing = partOfPage(() => import('./releasing/ReleasingTab.vue'))
const circumambulations = partOfPage(() => import('./circumambulations/CircumambulationsTab.vue'))
const profection = partOfPage(() => import('./profection/ProfectionTab.vue'))
const returns = partOfPage(() => import('./returns/ProgressedReturnTab.vue'))

/** In the order of their numbers in addresses. */
// prettier-ignore
export const timingTabs: readonly TimingTab[] = [
  { label: '主限/界限盘', name: 'primaryDirection', article: 24, view: directions },
  { label: '阿拉伯点', name: 'arabic', article: 34, view: arabic },
  { label: '中世纪小限', name: 'continuousProfection', double: 'continuousProfection', article: 28, view: profection },
  { label: '希腊十年', name: 'decennials', article: 25, view: decennials },
  { label: '黄道释放', name: 'zodiacalReleasing', article: 29, view: releasing },
  { label: '绕行', name: 'circumambulation', article: 30, view: circumambulations },
  { label: '次限日返', name: 'secondaryProgressionSolarReturn', single: 'secondaryProgressionSolarReturn', double: 'secondaryProgressionSolarReturnCompare', article: 26, view: returns },
  { label: '月限', name: 'minorProgression', single: 'minorProgression', double: 'minorProgressionCompare', article: 35, view: returns }
]

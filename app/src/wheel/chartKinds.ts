import type { ChartKind } from '@/store/chartSettingKinds'

/** Charts of one ring … */
export const singleChartArr: readonly ChartKind[] = [
  'natal',
  'firdaria',
  'profection',
  'datetime',
  'secondaryProgression',
  'tertiaryProgression',
  'minorProgression',
  'solarReturn',
  'lunarReturn',
  'divisional12',
  'divisional13',
  'combination',
  'secondaryProgressionCombination',
  'tertiaryProgressionCombination',
  'mid',
  'midSecondaryProgression',
  'midTertiaryProgression',
  'marks',
  'marksSecondaryProgression',
  'marksTertiaryProgression',
  'reLocation',
  'circumambulation'
]

/** … and of two. Others can be either. */
export const doubleChartArr: readonly ChartKind[] = ['transit', 'midTransit', 'solarArc', 'compare', 'primaryDirection']

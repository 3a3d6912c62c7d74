import { popModalPicker } from '@/core/sheets'
import { autoUploadChartSettings } from '@/core/sync/settings'
import { equalKinds, type ChartKind } from '@/store/chartSettingKinds'
import { chartSetting, useChartSettings, type ChartSettingPreset } from '@/store/chartSettings'
import { houseTypes, zodiacTypes } from '@/zodiac/options'

// The houses and the zodiac of a wheel, as the preset in use has them.

const positionOf = (system: string) => houseTypes.findIndex(({ name }) => name === system)
const housesOf = (kind: ChartKind) =>
  equalKinds.includes(kind) ? positionOf('A') : (chartSetting(kind)?.houseTypeIndex ?? 0)
const zodiacOf = (kind: ChartKind) => chartSetting(kind)?.zodiacTypeIndex ?? 0

/** Their names. */
export const circleOf = (kind: ChartKind) => ({
  houses: houseTypes[housesOf(kind)]?.en,
  zodiac: zodiacTypes[zodiacOf(kind)]?.ch
})

export function pickCircle(kind: ChartKind) {
  const takesOthers = !equalKinds.includes(kind)
  popModalPicker({
    multiple: true,
    range: takesOthers ? [houseTypes, zodiacTypes] : [zodiacTypes],
    rangeKey: 'item',
    value: takesOthers ? [housesOf(kind), zodiacOf(kind)] : [zodiacOf(kind)],
    success({ detail: { value } }) {
      const zodiacTypeIndex = value.at(-1) ?? 0
      change(kind, takesOthers ? { houseTypeIndex: value[0] ?? 0, zodiacTypeIndex } : { zodiacTypeIndex })
    }
  })
}

/** For a chart whose houses have no answer at its latitude. Whole signs always have one, so the picker begins there. */
export function pickOtherHouses(kinds: readonly (ChartKind | undefined)[]) {
  popModalPicker({
    title: '更换宫制',
    range: houseTypes,
    rangeKey: 'item',
    value: [positionOf('W')],
    success({ detail: { value } }) {
      for (const kind of new Set(kinds)) if (kind) change(kind, { houseTypeIndex: value[0] ?? 0 })
    }
  })
}

/** The preset is looked up last: another one may have come into use before the picker was there. */
function change(name: ChartKind, changes: Partial<ChartSettingPreset>) {
  const preset = chartSetting(name)
  if (!preset) return
  useChartSettings().setChartSettingCurrent({ name, data: { ...preset, ...changes } }, true)
  autoUploadChartSettings()
}

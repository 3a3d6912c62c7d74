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

/** Placidus, Koch, Regiomontanus, Topocentric and Campanus: beyond the polar circle they have no houses, or only at some hours. */
const boundedSystems = 'PKRTC'

/** For a chart whose houses have no answer at its latitude: the picker offers those that have one everywhere. */
export function pickOtherHouses(kinds: readonly (ChartKind | undefined)[]) {
  const others = houseTypes.filter(({ name }) => !boundedSystems.includes(name))
  popModalPicker({
    title: '更换宫制',
    range: others,
    rangeKey: 'item',
    value: [others.findIndex(({ name }) => name === 'W')],
    success({ detail: { value } }) {
      const houseTypeIndex = positionOf(others[value[0] ?? 0]?.name ?? 'W')
      for (const kind of new Set(kinds)) if (kind) change(kind, { houseTypeIndex })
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

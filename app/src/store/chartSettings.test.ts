import { expect, test, vi } from 'vitest'
import { readStored } from '@/platform/storage'
import { singleChartPresets } from './chartSettingPresets'
import { chartSetting, useChartSettings, type ChartSettingEntry, type ChartSettingPreset } from './chartSettings'
import { copy } from './fields'
import { startWith } from './startWith'

const entry = (type: number): ChartSettingEntry => ({ ...copy(singleChartPresets), type })
const shown = (preset: ChartSettingPreset | null) =>
  Object.entries(preset?.planets ?? {}).flatMap(([point, { hidden }]) => (hidden ? [] : [point]))

async function launchWith(values: Record<string, unknown>) {
  await startWith(values)
  return useChartSettings()
}

test.each([
  ['a fresh install', {}],
  ['an older version', { paramsVersion: 18 }]
])('%s gets the built-in presets', async (_, stored) => {
  await launchWith({ ...stored, 'chartSetting-natal': entry(2) })
  expect(readStored('paramsVersion')).toBe(19)
  expect(readStored('chartSetting-natal')).toEqual(singleChartPresets)
  expect(readStored<ChartSettingEntry>('chartSetting-primaryDirection')?.list[0]?.aspects['1']?.orb).toBe(2)
  expect(Object.keys(useChartSettings().chartSettingMap)).toHaveLength(45)
})

test.each([
  ['this version', 19],
  ['a later version', 25],
  ['an unreadable version', 'x']
])('%s keeps the user’s entries', async (_, paramsVersion) => {
  vi.spyOn(console, 'warn').mockReturnValue()
  await launchWith({ paramsVersion, 'chartSetting-natal': entry(2), 'chartSetting-transit': { type: 9, list: [] } })
  expect(chartSetting('natal')?.name).toBe('特殊')
  expect(chartSetting('transit')?.name).toBe('现代')
  expect(readStored('chartSetting-solarArc')).toBeUndefined()
  expect(chartSetting('primaryDirection')?.aspects['1']?.orb).toBe(7)
})

test('what a stored preset of another version lacks comes from the built-in one', async () => {
  const { type, list } = entry(0)
  const older = list.map((preset) => ({
    ...preset,
    planets: { Sun: { hidden: 1 } },
    aspects: {},
    orbsLight: { Sun: 9 }
  }))
  await launchWith({ paramsVersion: 19, 'chartSetting-natal': { type, list: older } })
  const { planets, aspects, orbsLight } = singleChartPresets.list[0] as ChartSettingPreset
  expect(chartSetting('natal')).toMatchObject({
    planets: { ...planets, Sun: { hidden: 1 } },
    aspects,
    orbsLight: { ...orbsLight, Sun: 9 }
  })
})

test('the built-in presets', async () => {
  await launchWith({})
  const main = ['Sun', 'Moon', 'Mercury', 'Venus', 'Mars', 'Jupiter', 'Saturn', 'Asc', 'Mc', 'NorthNode']
  const outer = ['Uranus', 'Neptune', 'Pluto']
  expect(Object.keys(chartSetting('natal')?.planets ?? {})).toHaveLength(40)
  expect(shown(chartSetting('natal', 0))).toEqual([...outer, 'Juno', 'Lilith', 'Fortune', ...main])
  expect(shown(chartSetting('transit', 0))).toEqual([...outer, ...main])
  expect(shown(chartSetting('transit', 1))).toEqual(['Fortune', ...main])
  expect(chartSetting('natal', 1)).toMatchObject({ orbsType: 1, houseTypeIndex: 4 })
  expect(chartSetting('natal', 2)).toMatchObject({ orbsType: 0, houseTypeIndex: 2 })
  expect(chartSetting('transit')?.aspects).toMatchObject({
    1: { id: 1, hidden: 0, orb: 2, maxOrb: 8 },
    5: { id: 5, hidden: 0, orb: 1, maxOrb: 8 },
    6: { id: 6, hidden: 1, orb: 1, maxOrb: 5 }
  })
  expect(chartSetting('unknown')).toBeNull()
})

test('one kind changes, one preset at a time', async () => {
  const settings = await launchWith({})
  settings.changeChartSettingType({ name: 'natal', index: 2 }, true)
  const edited = copy(chartSetting('natal') as ChartSettingPreset)
  edited.houseTypeIndex = 7
  settings.setChartSettingCurrent({ name: 'natal', data: edited }, true)
  edited.houseTypeIndex = 8
  settings.changeChartSettingType({ name: 'natal' })
  expect(chartSetting('natal')?.name).toBe('现代')
  expect(chartSetting('natal', 2)?.houseTypeIndex).toBe(7)
  expect(chartSetting('datetime', 2)?.houseTypeIndex).toBe(2)
  const { type, list } = readStored<ChartSettingEntry>('chartSetting-natal') as ChartSettingEntry
  expect([type, list.map(({ houseTypeIndex }) => houseTypeIndex)]).toEqual([2, [0, 4, 7]])
})

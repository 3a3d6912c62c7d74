import { expect, test } from 'vitest'
import { reactive } from 'vue'
import { copy } from '@/store/fields'
import { primaryDirectionsSettingsDefault } from '@/timing/store'
import type { Setting } from '@/ui/settings/settings'
import { directedChartRows, directionRows } from './directionRows'

function open(change: Partial<typeof primaryDirectionsSettingsDefault> = {}) {
  const directions = reactive({ ...copy(primaryDirectionsSettingsDefault), ...change })
  const rows = () =>
    [...directionRows(directions), ...directedChartRows(directions)].filter(({ shown }) => !shown || shown())
  const row = (wanted: string) => rows().find((one) => 'label' in one && one.label === wanted)
  const pick = (label: string, option: string) => {
    const found = row(label)
    if (found && 'options' in found) (found.setting as Setting<number>).set(found.options.indexOf(option))
  }
  return { directions, row, pick }
}

test('each way to place the planets has directed charts of its own', () => {
  const { directions, row, pick } = open({ pdInChartType: 2 })
  pick('行星位置', 'Zodiacal黄道相位')
  expect(directions.pdInChartType).toBe(2)
  pick('行星位置', 'Mundane时空相位')
  expect(directions.pdInChartType).toBe(3)
  expect(row('向运盘算法')).toMatchObject({ options: ['赤道推进'] })
  expect(row('二次移动')).toBeDefined()
  pick('行星位置', 'Zodiacal黄道相位')
  expect(directions.pdInChartType).toBe(1)
  expect(row('二次移动')).toBeUndefined()
})

test('houses that know no mundane positions take the planets into the zodiac', () => {
  const { directions, pick } = open({ calcMethod: 1 })
  pick('推进宫制', '普拉西度极点下')
  expect(directions).toMatchObject({ houseSystem: 'PU', calcMethod: 2 })
})

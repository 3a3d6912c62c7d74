import { expect, test } from 'vitest'
import type { ZhengyuCompareBody } from '@korvani/contract'
import { startTestBackend } from '../../test/backend'
import { checkedBirths } from '../testBirths'

const backend = await startTestBackend()

const [one, other] = checkedBirths.map(({ input }) => input)
const body = (users: unknown[]) =>
  ({
    users,
    next_day_zi_shi: true,
    jieqi_type: 0,
    is_delta: true,
    is_mean: false,
    calc_type: 0,
    xingxiu_fixed_star_type: 1,
    rise_set_type: 0,
    ming_type: 0,
    ming_zhi: 0,
    shen_type: 0,
    day_night_type: 0,
    child_limit_type: 0,
    node_true: true,
    lilith_true: false,
    node_type: 0,
    has_arabic: false
  }) as ZhengyuCompareBody

test('the second of two people stands in the palaces of the first', async () => {
  const { data: oneFirst } = await backend.ask('/Zhengyu/GetCompare', body([one, other]))
  const { data: otherFirst } = await backend.ask('/Zhengyu/GetCompare', body([other, one]))
  const longitudes = (points: { lng: number }[]) => points.map(({ lng }) => lng)
  expect(longitudes(oneFirst.planets1)).toEqual(longitudes(otherFirst.planets2))
  expect(oneFirst.transit_data).toEqual({ ...otherFirst.bazi_data, bazi_date: undefined })
  expect(oneFirst.houses2).not.toEqual(otherFirst.houses2)
  expect(oneFirst.transit_limit.degree).toBeGreaterThan(0)
})

test('one person is no pair', async () => {
  const { code } = await backend.ask('/Zhengyu/GetCompare', body([one]))
  expect(code).toBe(1)
})

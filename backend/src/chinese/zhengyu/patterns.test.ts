import { expect, test } from 'vitest'
import type { ZhengyuPlanet } from '@korvani/contract'
import { patternsOf } from './patterns'

test('a planet that meets both bodies that it fears hears of it once', () => {
  const signs = { Sun: 1, Moon: 3, Mercury: 5, Venus: 7, Mars: 9, Jupiter: 11, Saturn: 3, NorthNode: 3 }
  const points = Object.entries(signs).map(([name, sign]) => ({ name, sign, xingxiu: 0 }) as ZhengyuPlanet)
  const [, hard = []] = patternsOf(points, [], { isDay: true, monthBranch: 6 })
  expect(hard).toEqual([expect.stringMatching(/^月土计同在申：月亮蒙着一层土/)])
})

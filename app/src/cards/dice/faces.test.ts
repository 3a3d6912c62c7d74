import { expect, it } from 'vitest'
import { houseOf, rollFrom, touchedSigns } from './faces'

it.each([
  { roll: { planet: 1, sign: 1, house: 1 }, signs: [1, 5], houses: [1, 5] },
  { roll: { planet: 5, sign: 2, house: 1 }, signs: [1, 2, 8], houses: [12, 1, 7] },
  { roll: { planet: 7, sign: 12, house: 12 }, signs: [10, 11, 12], houses: [10, 11, 12] },
  { roll: { planet: 11, sign: 4, house: 9 }, signs: [4], houses: [9] }
])('the chart shows what $roll is about', ({ roll, signs, houses }) => {
  expect(touchedSigns(roll)).toEqual(signs)
  expect(signs.map((sign) => houseOf(sign, roll))).toEqual(houses)
})

it('only a roll is taken for one, whoever names its sign', () => {
  const roll = { planet: 3, sign: 12, house: 1 }
  expect([
    rollFrom({ planet: 3, constellation: 12, house: 1 }),
    rollFrom(roll),
    rollFrom({ ...roll, house: 13 }),
    rollFrom({ ...roll, planet: '3' }),
    rollFrom({})
  ]).toEqual([roll, roll, undefined, undefined, undefined])
})

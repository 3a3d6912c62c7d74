import { expect, test } from 'vitest'
import { elementOf, rulerOf } from './places'

const chart = {
  planets: {
    Sun: { constellation: 9, house: 12, speed: 1 },
    Moon: { constellation: 4, house: 7, speed: 13 },
    Saturn: { constellation: 3, house: 6, speed: -0.1 },
    Mars: { constellation: 12, house: 3, speed: 0.7 }
  },
  houses: { 1: { constellation: 10 }, 5: { constellation: 8 }, 7: { constellation: 11 } }
}

test('elements go round from Aries on', () => {
  expect([elementOf(chart, 'Moon'), elementOf(chart, 'Sun')]).toEqual(['水', '火'])
})

test.each([
  [1, { name: '土星', house: 6, sign: '双子' }],
  [5, { name: '火星', house: 3, sign: '双鱼' }],
  [7, { name: '土星', house: 6, sign: '双子' }]
])('house %i has its traditional ruler', (house, ruler) => expect(rulerOf(chart, house)).toEqual(ruler))

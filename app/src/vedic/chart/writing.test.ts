import { expect, test } from 'vitest'
import { northPlaces, southPlace } from './houses'
import { writePoints } from './writing'

const south = [false, true].flatMap((irregular) =>
  [false, true].map((aquType) =>
    Array.from({ length: 12 }, (_, index) => southPlace(index + 1, { irregular, aquType }).corners[0]?.join())
  )
)

test('signs run round the southern chart in four ways, from Aries on', () => {
  expect(south.map((way) => way.slice(0, 3))).toEqual([
    ['175,0', '350,0', '525,0'],
    ['0,525', '0,350', '0,175'],
    ['175,0', '0,0', '0,175'],
    ['525,350', '525,175', '525,0']
  ])
  for (const way of south) expect(new Set(way).size).toBe(12)
})

const places = [...northPlaces, southPlace(1, { irregular: false, aquType: false })]
const point = { house: 1, sees: [], degree: "28°47'" }
const pointsOf = (count: number, mark?: string) =>
  Array.from({ length: count }, (_, index) => ({ ...point, name: String(index), mark }))

test.each([
  // On a phone a unit is half a pixel.
  { count: 1, least: 28, tells: 1 },
  { count: 5, least: 19, tells: 1 },
  { count: 10, least: 19, tells: 1 },
  { count: 18, least: 19, tells: 0 }
])('$count points find room in any house, and stay legible', ({ count, least, tells }) => {
  for (const [index, place] of places.entries()) {
    for (const mark of [undefined, 'PAsh4']) {
      const written = writePoints(place, pointsOf(count, mark), 46)
      expect(written).toHaveLength(count)
      for (const { cell, glyph, words } of written) {
        expect(glyph, `${index} ${mark}`).toBeGreaterThanOrEqual(least)
        expect(words.length).toBeGreaterThanOrEqual(tells)
        const others = written.filter((other) => other.cell !== cell)
        expect(others.filter((other) => doCross(cell, other.cell))).toEqual([])
      }
    }
  }
})

type Box = { x: number; y: number; width: number; height: number }
const doCross = (one: Box, other: Box) =>
  Math.min(one.x + one.width, other.x + other.width) - Math.max(one.x, other.x) > 0.01 &&
  Math.min(one.y + one.height, other.y + other.height) - Math.max(one.y, other.y) > 0.01

import { expect, test } from 'vitest'
import type { Room } from './fit'
import { besideMark, northPlaces, southPlace } from './houses'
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

const square = southPlace(1, { irregular: false, aquType: false })
const rooms = [...northPlaces, square, besideMark(square, 40)]
const point = { house: 1, sees: [], degree: "28°47'" }
const pointsOf = (count: number, mark?: string) =>
  Array.from({ length: count }, (_, index) => ({ ...point, name: String(index), mark }))

test.each([
  // On a phone a unit is half a pixel.
  { count: 1, least: 28, degree: "28°47'" },
  { count: 5, least: 19, degree: "28°47'" },
  { count: 7, least: 16, degree: "28°47'" },
  { count: 10, least: 16, degree: '28°' },
  { count: 18, least: 16, degree: undefined }
])('$count points find room in any house, and stay legible', ({ count, least, degree }) => {
  for (const [index, room] of rooms.entries()) {
    for (const mark of [undefined, 'PAsh4']) {
      const written = writePoints([{ room, points: pointsOf(count, mark) }], 46)
      expect(written).toHaveLength(count)
      for (const { cell, glyph, words } of written) {
        expect(glyph, `${index} ${mark}`).toBeGreaterThanOrEqual(least)
        if (degree) expect(words.at(-1)?.text.startsWith(degree.slice(0, 3))).toBe(true)
        const others = written.filter((other) => other.cell !== cell)
        expect(others.filter((other) => doCross(cell, other.cell))).toEqual([])
      }
    }
  }
})

test('degrees have one form in all houses, with minutes unless one is too full for them', () => {
  const told = (...counts: number[]) => {
    const houses = counts.map((count, index) => ({ room: northPlaces[index] as Room, points: pointsOf(count) }))
    return [...new Set(writePoints(houses, 46).flatMap(({ words }) => words.map(({ text }) => text)))]
  }
  expect(told(1, 3, 6)).toEqual(["28°47'"])
  expect(told(1, 1, 9)).toEqual(['28°'])
})

test('a full first house of the southern chart stays clear of its mark', () => {
  const corner = square.corners[0] ?? [0, 0]
  for (const { cell } of writePoints([{ room: besideMark(square, 40), points: pointsOf(12) }], 64)) {
    expect(cell.x - corner[0] + cell.y - corner[1]).toBeGreaterThanOrEqual(40)
  }
})

type Box = { x: number; y: number; width: number; height: number }
const doCross = (one: Box, other: Box) =>
  Math.min(one.x + one.width, other.x + other.width) - Math.max(one.x, other.x) > 0.01 &&
  Math.min(one.y + one.height, other.y + other.height) - Math.max(one.y, other.y) > 0.01

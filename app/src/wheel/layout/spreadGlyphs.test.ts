import { expect, test } from 'vitest'
import { normalizeDegrees } from '@/zodiac/circle'
import { spreadGlyphs } from './spreadGlyphs'

test.each([
  ['two that are far apart', [100, 110], [100, 110]],
  ['two that are close', [100, 103], [100, 107]],
  ['two in any order', [103, 100], [107, 100]],
  ['two across the start of the circle', [2, 359], [6, 359]],
  ['one', [42], [42]],
  ['none', [], []]
])('spreads %s', (_, angles, spread) => {
  expect(spreadGlyphs(angles, 7).map(normalizeDegrees)).toEqual(spread)
})

test('each glyph keeps its angle, in whatever order they come', () => {
  const spread = spreadGlyphs([14, 10, 12], 7)
  expect(spread).toEqual([18.8, 4.8, 11.8].map((angle) => expect.closeTo(angle, 1)))
})

test.each([
  ['a crowd beside a lonely one', [100, 101, 102, 103, 104, 250]],
  ['a crowd across the start of the circle', [355, 356, 358, 0, 1, 3, 5]],
  ['several on one spot', [10, 10, 10]]
])('keeps %s apart and in order', (_, angles) => {
  const spread = spreadGlyphs(angles, 7)
  const gaps = spread.map((angle, index) => normalizeDegrees((spread[index + 1] ?? spread[0] ?? 0) - angle))
  expect(Math.min(...gaps)).toBeGreaterThanOrEqual(7)
  expect(gaps.reduce((sum, gap) => sum + gap)).toBeCloseTo(360)
})

test('gives up on more glyphs than fit', () => {
  const angles = Array.from({ length: 60 }, (_, index) => index * 6)
  expect(spreadGlyphs(angles, 7)).toHaveLength(60)
})

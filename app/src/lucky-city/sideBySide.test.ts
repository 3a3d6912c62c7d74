import { expect, test } from 'vitest'
import { sideBySide } from './sideBySide'

test('pins of one town stand beside each other, and those elsewhere on their places', () => {
  const pins = [100, 100, 101, 400, 100].map((x) => ({ x, y: 50 }))
  const places = sideBySide(pins, (pin) => pin).map(({ x }) => x)
  expect([places[0], places[3]]).toEqual([100, 400])
  const inOrder = [...places].sort((a, b) => a - b)
  for (const [index, x] of inOrder.entries()) expect(x - (inOrder[index - 1] ?? -Infinity)).toBeGreaterThanOrEqual(32)
})

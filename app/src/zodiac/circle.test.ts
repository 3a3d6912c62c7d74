import { expect, test } from 'vitest'
import { normalizeDegrees } from './circle'

test.each([
  [-30, 330],
  [720, 0],
  [359.5, 359.5],
  [-1e-17, 0]
])('%d° is %d°', (angle, normalized) => {
  expect(normalizeDegrees(angle)).toBe(normalized)
})

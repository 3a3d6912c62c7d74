import { expect, test } from 'vitest'
import { ziqi } from './ziqi'

test('Ziqi returns after 28 years', () => {
  const start = ziqi(2451545)
  expect(ziqi(2451545 + 7 * 365.25).lng - start.lng).toBeCloseTo(90, 0)
  expect(ziqi(2451545 + 28 * 365.25).lng).toBeCloseTo(start.lng, 1)
})

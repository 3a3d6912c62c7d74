import { expect, test } from 'vitest'
import { formatZhengyuDegree, isLimitSameDegree } from './degrees'

test.each([
  [12.9, 12.1, 0, 0, true],
  [12.9, 13, 0, 0, false],
  [29.6, 0.3, 1, 1, true],
  [10, 11, 1, 1, true],
  [10, 11.2, 1, 1, false],
  [10, 10, 2, 1, false]
])('%s and %s by way %s within orb %s: %s', (one, other, limitSameDegreeType, limitSameDegreeOrbType, isSame) => {
  expect(isLimitSameDegree(one, other, { limitSameDegreeType, limitSameDegreeOrbType })).toBe(isSame)
})

test('degrees are told on the circle that the user wants', () => {
  expect([formatZhengyuDegree(12.5, 0), formatZhengyuDegree(90, 1)]).toEqual(['12.50°', '91.31°'])
})

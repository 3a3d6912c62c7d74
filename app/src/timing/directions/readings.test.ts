import { expect, test } from 'vitest'
import { hasReading } from './readings'

test.each([
  ['Asc', 1, 'Saturn', 4, true],
  ['Sun', 1, 'NorthNode', 1, true],
  ['Sun', 1, 'NorthNode', 3, false],
  ['Mc', 1, 'NorthNode', 1, false],
  ['Fortune', 1, 'Fortune', 1, false],
  ['Sun', 1, 'Moon', 21, false],
  ['Venus', 1, 'Moon', 1, false],
  ['5宫头', 2, 'Mars', 1, true],
  ['Asc', 4, 'Saturn', 1, false]
] as const)(
  '%s, reached by %i %s with aspect %i, has a reading: %s',
  (significator, type, planet_name, aspect, has) => {
    expect(
      hasReading({ significator, promissor: { type, planet_name, aspect_type: aspect }, aspect_type: aspect })
    ).toBe(has)
  }
)

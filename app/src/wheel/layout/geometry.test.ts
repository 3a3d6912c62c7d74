import { expect, test } from 'vitest'
import { pointAt } from './geometry'

test.each([
  [0, 365, [0, 365]],
  [90, 300, [365, 665]],
  [180, 365, [730, 365]],
  [270, 300, [365, 65]]
])('%d° stands counter-clockwise from the left', (angle, radius, place) => {
  const { x, y } = pointAt(angle, radius)
  expect([x, y]).toEqual(place.map((length) => expect.closeTo(length)))
})

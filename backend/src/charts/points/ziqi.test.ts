import { expect, test } from 'vitest'
import { julianDay } from '../../sky/moment'
import { ziqi } from './ziqi'

test('Ziqi returns after 28 years', () => {
  const start = ziqi(2451545)
  expect(ziqi(2451545 + 7 * 365.25).lng - start.lng).toBeCloseTo(90, 0)
  expect(ziqi(2451545 + 28 * 365.25).lng).toBeCloseTo(start.lng, 1)
})

test('it stands where the tables of the governors have it', () => {
  expect(ziqi(julianDay({ date: '1975-03-14', time: '00:00', zone: -8 })).lng).toBeCloseTo(230.5, 3)
})

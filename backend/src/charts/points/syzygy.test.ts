import { expect, test } from 'vitest'
import { ayanamsa } from '../../sky/ephemeris'
import { julianDay } from '../../sky/moment'
import type { ChartFrame } from '../frame'
import { syzygy } from './syzygy'

const at = (date: string, time: string, shift = 0) => {
  const moment = julianDay({ date, time, zone: 0 })
  const frame: ChartFrame = {
    julianDay: moment,
    clock: 0,
    place: { lat: 0, lng: 0 },
    ayanamsa: shift && ayanamsa(moment, shift),
    isDay: true,
    cusps: [],
    points: new Map()
  }
  return syzygy(frame).lng
}

// The Moon was new on 8 April 2024 at 18:21 in 19°24′ Aries, full on 23 April at 23:49 in 4°18′ Scorpio.
test.each([
  ['2024-04-08', '18:25', 19.4],
  ['2024-04-23', '23:40', 19.4],
  ['2024-04-23', '23:55', 214.3],
  ['2024-05-07', '12:00', 214.3]
])('on %s at %s the last new or full moon stood at %s°', (date, time, lng) => {
  expect(at(date, time)).toBeCloseTo(lng, 1)
})

test('in a sidereal chart it stands in the zodiac of that chart', () => {
  expect(at('2024-05-07', '12:00', 1)).toBeCloseTo(214.3 - 24.2, 1)
})

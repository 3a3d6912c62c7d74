import { expect, test } from 'vitest'
import { houses, positions } from './ephemeris'
import { isDate, julianDay } from './moment'

test.each([
  ['the epoch of today’s astronomers', { date: '2000-01-01', time: '12:00', zone: 0 }, 2451545],
  ['a clock in China', { date: '2000-01-01', time: '20:00:00', zone: -8 }, 2451545],
  ['the same clock in summer', { date: '2000-01-01', time: '21:00', zone: -8, summer: 1 }, 2451545],
  ['the first day of the Gregorian calendar', { date: '1582-10-15', time: '00:00', zone: 0 }, 2299160.5],
  ['the day before it', { date: '1582-10-04', time: '00:00', zone: 0 }, 2299159.5],
  ['the first year', { date: '0001-01-01', time: '12:00', zone: 0 }, 1721424]
])('%s falls on its Julian day', (_, moment, day) => {
  expect(julianDay(moment)).toBeCloseTo(day, 8)
})

test('only days that the calendar has are dates', () => {
  const dates = ['2000-02-29', '1500-02-29', '2024-12-31', '0100-01-01']
  const others = ['1900-02-29', '2001-02-29', '2024-04-31', '2024-13-01', '2024-00-10', '2024-1-1', '0000-01-01', '']
  expect(dates.filter(isDate)).toEqual(dates)
  expect(others.filter(isDate)).toEqual([])
})

// Apparent places of the Astronomical Almanac for 1 January 2000, 12:00 dynamical time, to the minute of arc.
test('the sky stands where almanacs say', () => {
  const { Sun, Moon, Mercury } = positions(2451545 - 64 / 86400, ['Sun', 'Moon', 'Mercury'])
  expect(Sun.lng).toBeCloseTo(280.37, 2)
  expect(Moon).toMatchObject({ lng: expect.closeTo(223.32, 1), lat: expect.closeTo(5.17, 1) })
  expect(Mercury.speed).toBeGreaterThan(1)
})

test('a sidereal chart leaves the next tropical one alone', () => {
  const place = { lat: 39.9, lng: 116.41 }
  const chart = (ayanamsa?: number) => ({
    sun: positions(2451545, ['Sun'], ayanamsa).Sun.lng,
    asc: houses(2451545, place, 'P', ayanamsa).asc
  })
  const tropical = chart()
  const lahiri = chart(1)
  expect(tropical.sun - lahiri.sun).toBeCloseTo(23.85, 1)
  expect(tropical.asc - lahiri.asc).toBeCloseTo(23.85, 1)
  expect(chart(0).sun).not.toBeCloseTo(lahiri.sun, 1)
  expect(chart()).toEqual(tropical)
})

test('before 1800 the planets are there and the asteroids missing', () => {
  expect(Object.keys(positions(2299160.5, ['Sun', 'Chiron', 'TrueNode', 'Cupido']))).toEqual([
    'Sun',
    'TrueNode',
    'Cupido'
  ])
})

test('every system has twelve houses everywhere, also beyond the polar circle', () => {
  for (const system of 'PKWABRDMOSTXCLU') {
    const { cusps } = houses(2451545, { lat: 78, lng: 15 }, system as 'P')
    expect(cusps).toHaveLength(12)
    expect(cusps.every((cusp) => cusp >= 0 && cusp < 360)).toBe(true)
  }
})

import SwissEphemeris from 'swisseph-wasm'
import { expect, test } from 'vitest'
import { ayanamsa, houses, positions, star } from './ephemeris'
import orbits from './minor-planets.json'
import { clockTime, isDate, julianDay, type Moment } from './moment'

test.each<[string, Moment, number]>([
  ['the epoch of today’s astronomers', { date: '2000-01-01', time: '12:00', zone: 0 }, 2451545],
  ['a clock in China', { date: '2000-01-01', time: '20:00:00', zone: -8 }, 2451545],
  ['the same clock in summer', { date: '2000-01-01', time: '21:00', zone: -8, summer: 1 }, 2451545],
  ['the first day of the Gregorian calendar', { date: '1582-10-15', time: '00:00', zone: 0 }, 2299160.5],
  ['the day before it', { date: '1582-10-04', time: '00:00', zone: 0 }, 2299159.5],
  ['the first year', { date: '0001-01-01', time: '12:00', zone: 0 }, 1721424]
])('%s falls on its Julian day', (_, moment, day) => {
  expect(julianDay(moment)).toBeCloseTo(day, 8)
  const clock = moment.zone - (moment.summer ?? 0)
  expect(clockTime(day, clock)).toBe(`${moment.date} ${moment.time.padEnd(8, ':00')}`)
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

test('the zodiac of the stars lies where its schools put it, whoever asked before', () => {
  const ask = () => [0, 1, 3, 5, 29].map((mode) => ayanamsa(2451544.5, mode))
  const first = ask()
  expect(first).toEqual([24.74, 23.85, 22.41, 23.76, 22.73].map((degrees) => expect.closeTo(degrees, 1)))
  expect(ask()).toEqual(first)
})

test('a star stands where catalogues say, and one that nobody knows nowhere', () => {
  expect(star(2451545, 'Regulus')?.lng).toBeCloseTo(149.83, 2)
  expect(star(2451545, 'Nobody')).toBeUndefined()
})

test('the Uranian points stand where the library computes them, to half a second of arc', async () => {
  const library = new SwissEphemeris()
  await library.initSwissEph()
  const off = Array.from({ length: 400 }, (_, index) => {
    const moment = 2378500 + index * 541.37
    const { Sun, Cupido, Kronos } = positions(moment, ['Sun', 'Cupido', 'Kronos'])
    return [Cupido, Kronos].map(({ lng, lat, speed }, which) => {
      const [rightLng = 0, rightLat = 0, , rightSpeed = 0] = library.calc_ut(
        moment,
        which ? 43 : 40,
        library.SEFLG_SPEED
      )
      const isBehindSun = Math.cos(((lng - Sun.lng) * Math.PI) / 180) > 0.999
      const way = Math.abs(((lng - rightLng + 540) % 360) - 180)
      return isBehindSun ? 0 : Math.max(way, Math.abs(lat - rightLat), Math.abs(speed - rightSpeed))
    })
  })
  expect(Math.max(...off.flat())).toBeLessThan(0.5 / 3600)
})

test('Eros, Psyche and Quaoar stand where their orbits lead, seen from the Earth', () => {
  for (const { body, date, time, lng, backwards } of orbits.examples) {
    const position = positions(julianDay({ date, time, zone: 0 }), [body as 'Eros'])[body as 'Eros']
    expect(position?.lng, `${body} ${date}`).toBeCloseTo(lng, 3)
    expect((position?.speed ?? NaN) < 0, `${body} ${date}`).toBe(backwards)
  }
})

test('before 1800 the planets are there and the asteroids missing', () => {
  expect(Object.keys(positions(2299160.5, ['Sun', 'Chiron', 'TrueNode', 'Cupido']))).toEqual([
    'Sun',
    'TrueNode',
    'Cupido'
  ])
})

test('some systems have no houses beyond the polar circle, and say so', () => {
  const isDefined = (system: string) => houses(2451545, { lat: 78, lng: 15 }, system as 'P').isDefined
  expect([...'PK'].some(isDefined)).toBe(false)
  expect([...'WADO'].every(isDefined)).toBe(true)
})

import { expect, test } from 'vitest'
import type { HouseSystem } from '../sky/ephemeris'
import { singleChart } from './chart'
import { anglesAt, houseOf, systemNames } from './houses'
import { skyAt } from './sky'
import { testBody } from './testBody'
import { turnHouses } from './turnHouses'
import { arc } from './zodiac'

const moment = 2451604.85
const beijing = { lat: 39.9, lng: 116.41 }
const systems = Object.keys(systemNames) as HouseSystem[]

test('every system has an answer for the places where people live, north and south', () => {
  for (const lat of [60, 40, 0, -40, -55]) {
    for (const system of systems) {
      const { cusps } = anglesAt(moment, { lat, lng: 20 }, system, 0)
      const widths = cusps.map((cusp, index) => arc(cusp, cusps[(index + 1) % 12] ?? 0))
      expect(Math.min(...widths), `${system} ${lat}`).toBeGreaterThan(0)
      expect(widths.reduce((sum, width) => sum + width)).toBeCloseTo(360, 6)
    }
  }
})

test('beyond the polar circle a system answers rightly or not at all', () => {
  for (const system of systems) {
    for (let hour = 0; hour < 24; hour++) {
      const { cusps } = anglesAt(moment + hour / 24, { lat: 75, lng: 20 }, system, 0)
      if (!cusps.length) {
        expect('WAD').not.toContain(system)
        continue
      }
      const widths = cusps.map((cusp, index) => arc(cusp, cusps[(index + 1) % 12] ?? 0))
      expect(Math.min(...widths), `${system} ${hour}`).toBeGreaterThan(-1e-9)
      expect(widths.reduce((sum, width) => sum + width)).toBeCloseTo(360, 6)
    }
  }
})

test('a house without width is an answer, as Neo-Porphyry has them in northern towns', () => {
  const cuspsOf = (hour: number) => anglesAt(moment + hour / 24, { lat: 60.2, lng: 24.9 }, 'L', 0).cusps
  const days = Array.from({ length: 24 }, (_, hour) => cuspsOf(hour))
  expect(days.filter((cusps) => cusps.length === 12)).toHaveLength(24)
  const [narrow = []] = days.filter((cusps) => cusps.some((cusp, index) => cusps[index + 1] === cusp))
  expect(new Set(narrow).size).toBeLessThan(12)
})

test('whole signs begin with the ascendant’s sign, equal houses from the midheaven a quarter after it', () => {
  const { asc, mc, cusps } = anglesAt(moment, beijing, 'W', 0)
  expect(cusps[0]).toBe(Math.floor(asc / 30) * 30)
  expect(houseOf(asc, cusps)).toBe(1)
  const fromMc = anglesAt(moment, beijing, 'D', 0).cusps
  expect(fromMc[9]).toBeCloseTo(mc, 6)
  expect(arc(mc, fromMc[0] ?? 0)).toBeCloseTo(90, 6)
})

test.each([
  [0, 1],
  [29.99, 1],
  [30, 2],
  [359.99, 12],
  [340, 12]
])('%s° lies in house %s of twelve equal ones', (lng, house) => {
  expect(
    houseOf(
      lng,
      Array.from({ length: 12 }, (_, index) => index * 30)
    )
  ).toBe(house)
})

const settings = { ...testBody, arabic_customs: [] }
const skyIn = (hsys: HouseSystem) => skyAt({ julianDay: moment, clock: -8 }, beijing, { ...settings, hsys })
const lngOf = ({ points }: ReturnType<typeof skyIn>, name: string) =>
  points.find((point) => point.name === name)?.lng ?? NaN

test('turned houses begin with another one, and the angles go along', () => {
  for (const hsys of ['P', 'W'] as const) {
    const sky = skyIn(hsys)
    const { cusps } = sky.frame
    const turned = turnHouses(sky, { to_house_int: 7, to_planet_house: '', to_house_mc_type: 1 })
    expect(turned.frame.cusps).toEqual([...cusps.slice(6), ...cusps.slice(0, 6)])
    expect(lngOf(turned, 'Asc')).toBeCloseTo(lngOf(sky, 'Des'), 6)
    expect(lngOf(turned, 'Mc')).toBeCloseTo(lngOf(sky, 'Ic'), 6)
    expect(lngOf(turned, 'Sun')).toBe(lngOf(sky, 'Sun'))
    expect(lngOf(turned, 'Fortune')).toBe(lngOf(sky, 'Fortune'))
  }
})

test('the midheaven keeps to the tenth cusp or to its distance from the ascendant', () => {
  const sky = skyIn('P')
  const turn = { to_house_int: 2, to_planet_house: '' }
  const locked = turnHouses(sky, { ...turn, to_house_mc_type: 1 })
  expect(lngOf(locked, 'Mc')).toBeCloseTo(sky.frame.cusps[10] ?? 0, 6)
  const moved = turnHouses(sky, { ...turn, to_house_mc_type: 0 })
  expect(arc(lngOf(moved, 'Mc'), lngOf(moved, 'Asc'))).toBeCloseTo(arc(lngOf(sky, 'Mc'), lngOf(sky, 'Asc')), 6)
})

test('the angles stand on the cusps that they open, in either zodiac and in turned houses', () => {
  const wanted = { Asc: [1, 0], Ic: [4], Des: [7, 180], Mc: [10] }
  for (let birth = 0; birth < 100; birth++) {
    const changes = { flag: birth % 2, sid_mode: 1, to_house_int: birth % 12 }
    const birthSettings = { ...settings, ...changes, hsys: 'P' as const }
    const sky = skyAt({ julianDay: moment + birth * 7.4, clock: -8 }, beijing, birthSettings)
    const { planets } = singleChart(turnHouses(sky, birthSettings), birthSettings)
    for (const [name, [house, angle]] of Object.entries(wanted)) {
      const point = planets.find((planet) => planet.name === name)
      expect(point, `${name} ${birth}`).toMatchObject({ house, ...(angle !== undefined && { lng: angle }) })
    }
  }
})

test('a point’s house can be the first', () => {
  const sky = skyIn('P')
  const turned = turnHouses(sky, { to_house_int: 0, to_planet_house: 'Moon', to_house_mc_type: 1 })
  expect(houseOf(lngOf(sky, 'Moon'), sky.frame.cusps)).not.toBe(1)
  expect(houseOf(lngOf(turned, 'Moon'), turned.frame.cusps)).toBe(1)
  expect(turnHouses(sky, { to_house_int: 1, to_planet_house: '', to_house_mc_type: 1 })).toBe(sky)
})

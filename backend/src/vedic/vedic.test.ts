import { readFileSync } from 'node:fs'
import { describe, expect, test } from 'vitest'
import type { VedicBody, VedicChart, VedicDivisionOptions, VedicPlanetKey, VedicPointKey } from '@korvani/contract'
import { startTestBackend } from '../testBackend'
import { points } from './points'
import { testBody } from './testBody'

interface KnownBirth {
  name: string
  request: Partial<VedicBody>
  ayanamsa: number
  points: Record<
    VedicPointKey,
    { lng: number; sign: number; house: number; speed?: number; lord: string; pada: number }
  >
  /** The signs of the ten points, method by method. */
  divisions: Record<string, (number[] | null)[]>
  bhava: { houses: Record<VedicPointKey, number> }
  friendship: object
  ashtakavarga_by_house: Record<string, number[]>
  shadbala: Record<string, Record<VedicPlanetKey, number>>
  upagrahas: Record<string, { lng: number; sign: number; house: number }>
  special_lagnas: Record<string, { lng: number; sign: number; house: number }>
  arudhas: object[]
  panchanga: Record<string, string | number | boolean>
  yogas: string[]
}
const { cases } = JSON.parse(readFileSync(new URL('births.json', import.meta.url), 'utf8')) as { cases: KnownBirth[] }

const { ask } = await startTestBackend()
const signsOf = ({ planets }: VedicChart) => planets.map(({ constellation }) => constellation)

describe.each(cases)('$name', (known) => {
  const body = { ...testBody, ...known.request }
  const birthChart = ask('/Vedic/ChartData', body).then(({ data }) => data)

  test('the points stand where the ephemeris has them', async () => {
    const { planets, ayanamsa } = await birthChart
    expect(ayanamsa).toBeCloseTo(known.ayanamsa, 3)
    expect(planets.map(({ name }) => name)).toEqual(points)
    for (const { name, lng, constellation, house, nakshatra, speed } of planets) {
      const right = known.points[name]
      expect(lng).toBeCloseTo(right.lng, 2)
      expect({ constellation, house, lord: nakshatra.host, pada: nakshatra.pada }).toEqual({
        constellation: right.sign,
        house: right.house,
        lord: right.lord,
        pada: right.pada
      })
      expect(speed).toBeCloseTo(right.speed ?? 0, 3)
    }
  })

  test('every division has its signs, by all its methods', async () => {
    const found: typeof known.divisions = {}
    for (const [name, methods] of Object.entries(known.divisions)) {
      found[name] = await Promise.all(
        methods.map(async (signs, method) => {
          const division_options: VedicDivisionOptions = { ...testBody.division_options, [`${name}Mode`]: method }
          const asked = { ...body, division: Number(name.slice(1)), division_options }
          return signs && signsOf((await ask('/Vedic/ChartData', asked)).data)
        })
      )
    }
    expect(found).toEqual(known.divisions)
  })

  test('the houses around the angles', async () => {
    const { planets } = (await ask('/Vedic/BhavaChartData', body)).data
    expect(Object.fromEntries(planets.map(({ name, house }) => [name, house]))).toEqual(known.bhava.houses)
  })

  test('friendships, ashtakavarga and arudhas', async () => {
    const chart = await birthChart
    expect(chart.friend_enemy_relationship).toEqual(known.friendship)
    expect(Object.fromEntries(chart.ashtakavargas.map(({ name, scores }) => [name, scores]))).toEqual(
      known.ashtakavarga_by_house
    )
    expect(chart.arudha_lagna_signs).toEqual(known.arudhas)
  })

  test('upagrahas and special lagnas', async () => {
    const { upagrahas, other_lagnas } = await birthChart
    const right = { ...known.upagrahas, ...known.special_lagnas }
    const found = [...upagrahas, ...other_lagnas]
    expect(found.map(({ name }) => name).sort()).toEqual(Object.keys(right).sort())
    for (const { name, constellation, degree, house } of found) {
      const { lng, sign, house: rightHouse } = right[name] ?? { lng: NaN, sign: NaN, house: NaN }
      expect([name, constellation, house]).toEqual([name, sign, rightHouse])
      expect(Math.abs(degree - (lng % 30)), name).toBeLessThan(0.1)
    }
  })

  test('the calendar of the day', async () => {
    const chart = await birthChart
    const { panchanga } = chart
    expect({
      vara: panchanga.vara,
      tithi: panchanga.tithi.name,
      nakshatra: panchanga.nakshatra.name,
      yoga: panchanga.yoga,
      karana: panchanga.karana,
      is_day_birth: chart.is_day_birth,
      sun_rise: chart.sun_rise,
      sun_set: chart.sun_set,
      next_sun_rise: chart.next_sun_rise_ts,
      moon_rise: chart.moon_rise,
      moon_set: chart.moon_set
    }).toEqual({ ...known.panchanga, tithi_number: undefined, yoga_number: undefined, karana_number: undefined })
  })

  test('the yogas', async () => {
    const { yoga_results } = await birthChart
    expect(yoga_results.map(({ name }) => name).sort()).toEqual([...known.yogas].sort())
    expect(yoga_results.every(({ name_ch, brief_definition, meaning }) => name_ch && brief_definition && meaning)).toBe(
      true
    )
  })

  test('the six strengths and all their parts', async () => {
    const { scores } = (await ask('/Vedic/GetShadBala', body)).data
    expect(Object.keys(scores).sort()).toEqual(Object.keys(known.shadbala).sort())
    for (const [part, ofPlanets] of Object.entries(known.shadbala))
      for (const [planet, right] of Object.entries(ofPlanets))
        expect(scores[part as 'total'][planet as 'Sun'], `${part} ${planet}`).toBeCloseTo(right, 1)
  })
})

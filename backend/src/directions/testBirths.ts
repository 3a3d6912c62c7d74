import type { PrimaryDirection } from '@korvani/contract'
import type { Place } from '../charts/frame'
import type { Instant } from '../charts/sky'
import { julianDay } from '../sky/moment'
import { natalAt, type Natal } from './natal'
import { primaryDirections } from './primaryDirections'
import type { DirectionSettings } from './request'
import reference from './testDirections.json'

/** Four births with figures that two independent programs agree on: by day and night, in the south, at 60° north. */
export const births = Object.entries(reference.births).map(([id, { date, time, birth_zone, summer, lat, lng }]) => ({
  id: id as keyof typeof reference.births,
  natal: natalOf(
    { julianDay: julianDay({ date, time, zone: birth_zone, summer }), clock: birth_zone - summer },
    { lat, lng }
  )
}))

export function natalOf(moment: Instant, place: Place): Natal {
  return natalAt(moment, place, {
    flag: 0,
    use_ayanamsa: true,
    sid_mode: 0,
    hsys: 'P',
    node_true: false,
    lilith_true: false,
    arabic_customs: []
  })
}

/** What the app sends for a new user. */
export const plain: DirectionSettings = {
  age_range: [0, 120],
  aspect_types: [1],
  promissors: [],
  significators: [],
  has_term: false,
  term_type: 1,
  house_system: 'PS',
  calc_method: 2,
  direction_method: 3,
  key_name: 'NAIBOD',
  zodiacal_latitude: 1,
  bianchini: false,
  zodiacal_aspect: 1,
  moon_sec_motion: false,
  motion_iteration: 1,
  has_antiscia: false,
  has_contra_antiscia: false,
  antiscia_settings: { antiscia_axios_lng: 90, antiscia_ayanamsa: false },
  has_fixed_star: false,
  fixed_star_aspect_all: false,
  fixed_stars: [],
  has_arabic_prom: false,
  has_arabic_sig: false,
  arabic_points: [],
  has_house_cusp: false
}

/** The arc nearest to an expected one among the directions between two points. */
export function nearestArc(
  natal: Natal,
  expected: number,
  changes: Partial<DirectionSettings>,
  isSought: (direction: PrimaryDirection) => boolean = () => true
) {
  const arcs = primaryDirections(natal, { ...plain, ...changes }, 365.25).filter(isSought)
  return arcs.map(({ arc }) => arc).sort((a, b) => Math.abs(a - expected) - Math.abs(b - expected))[0]
}

/** Births of six centuries, all over the world; the same each time. */
export function randomNatals(count: number, farthest = 89) {
  let seed = 7
  const random = (from: number, to: number) => {
    seed = (seed * 48271) % 2147483647
    return from + (seed / 2147483647) * (to - from)
  }
  return Array.from({ length: count }, () => {
    const place = { lat: random(-farthest, farthest), lng: random(-180, 180) }
    return { ...natalOf({ julianDay: random(2299200, 2700000), clock: 0 }, place), place }
  })
}

import * as v from 'valibot'
import { houseSystem, ownPoints, zodiacFields } from '../charts/request'
import { text } from '../core/checks'
import { keys, type Key } from './keys'
import { methods, type MethodCode } from './places'

// What directions are asked for with. The app sends what it has stored, and takes what it does not know for the first
// choice of its list; names and aspects that nobody knows direct nothing.

const names = v.pipe(v.array(text(40)), v.maxLength(200))
const age = v.pipe(v.number(), v.minValue(0), v.maxValue(150))
const method = v.fallback(v.picklist(Object.keys(methods) as MethodCode[]), 'PS')
const key = v.fallback(v.picklist(Object.keys(keys) as Key[]), 'NAIBOD')

/** The birth's points. */
export const pointsShape = v.object({
  ...zodiacFields,
  /** Only points of the user's own ask for houses. */
  hsys: v.optional(houseSystem, 'P'),
  node_true: v.boolean(),
  lilith_true: v.boolean(),
  arabic_customs: ownPoints
})

const listFields = {
  age_range: v.tuple([age, age]),
  aspect_types: v.pipe(
    v.array(v.number()),
    v.maxLength(20),
    v.transform((aspects) => [...new Set(aspects)])
  ),
  promissors: names,
  significators: names,
  has_term: v.boolean(),
  term_type: v.picklist([1, 2])
}

export const directionsShape = v.pipe(
  v.object({
    ...listFields,
    house_system: method,
    calc_method: v.picklist([1, 2]),
    direction_method: v.picklist([1, 2, 3]),
    key_name: key,
    zodiacal_latitude: v.picklist([1, 2, 3, 4]),
    bianchini: v.boolean(),
    zodiacal_aspect: v.picklist([1, 2]),
    moon_sec_motion: v.boolean(),
    motion_iteration: v.picklist([1, 2, 3]),
    has_antiscia: v.boolean(),
    has_contra_antiscia: v.boolean(),
    antiscia_settings: v.object({ antiscia_axios_lng: v.number(), antiscia_ayanamsa: v.boolean() }),
    has_fixed_star: v.boolean(),
    fixed_star_aspect_all: v.boolean(),
    fixed_stars: names,
    has_arabic_prom: v.boolean(),
    has_arabic_sig: v.boolean(),
    arabic_points: names,
    has_house_cusp: v.boolean()
  }),
  v.transform((settings) => ({
    ...settings,
    // The poles belong to degrees of the zodiac.
    calc_method: settings.house_system === 'PU' ? (2 as const) : settings.calc_method
  }))
)
export type DirectionSettings = v.InferOutput<typeof directionsShape>

import { clear360, arc } from '../../charts/zodiac'
import { asin, atan2, cos, sin, tan } from './degrees'
import type { Speculum, Sphere } from './speculum'

/**
 * Where a significator waits while the sphere turns: the hour angle at which a promissor arrives there. Not a number
 * for one that never does.
 */
export type Arrival = (promissor: Speculum) => number

/** How far the sphere turns, by the shorter way, until the promissor is there: direct above 0, converse below. */
export const arcOfDirection = (promissor: Speculum, place: Arrival) => arc(promissor.hourAngle, place(promissor))

/**
 * Positions count through the houses: 0 the ascendant, 90 the lower meridian, 180 the descendant, 270 the midheaven.
 * The methods part in how they measure them.
 */
export interface Method {
  placeOf: (sphere: Sphere, significator: Speculum) => Arrival
  positionOf: (sphere: Sphere, point: Speculum) => number
  placeAt: (sphere: Sphere, position: number) => Arrival
}

export const midheaven: Arrival = () => 0
export const lowerMidheaven: Arrival = () => 180

/** The share of its way from the horizon to the meridian that a point has done. */
function placidusPosition(_: Sphere, { ascensionalDifference, hourAngle }: Speculum) {
  const dayArc = 90 + ascensionalDifference
  if (Math.abs(hourAngle) <= dayArc) return clear360(270 - (90 * hourAngle) / dayArc)
  return clear360(90 - (90 * arc(180, hourAngle)) / (180 - dayArc))
}

function placidusPlace(_: Sphere, position: number): Arrival {
  const share = clear360(position) / 90
  return ({ ascensionalDifference }) =>
    share >= 2 ? (3 - share) * (90 + ascensionalDifference) : 180 + (1 - share) * (90 - ascensionalDifference)
}

/**
 * The half circle from the south to the north point of the horizon that cuts the equator at an hour angle. Its pole is
 * the latitude at which it would be the horizon.
 */
const halfCircle = ({ lat }: Sphere, hourAngle: number) => circleOfPosition(hourAngle, tan(lat) * sin(hourAngle))

/** `lean` is the tangent of the circle's pole, below 0 in the east. */
const circleOfPosition =
  (equator: number, lean: number): Arrival =>
  ({ declination, ascensionalDifference }) =>
    // What never touches the horizon may meet the other half of the circle.
    isNaN(ascensionalDifference) ? NaN : equator + asin(lean * tan(declination))

/** Where the half circle through a point cuts the equator. */
const regiomontanusPosition = ({ lat }: Sphere, { declination, hourAngle }: Speculum) =>
  clear360(-90 - atan2(sin(hourAngle), cos(hourAngle) + tan(lat) * tan(declination)))

const regiomontanusPlace = (sphere: Sphere, position: number) => halfCircle(sphere, -90 - position)

/** Where the half circle through a point cuts the prime vertical, which runs from the east point over the zenith to the west. */
function campanusPosition({ lat }: Sphere, { declination, hourAngle }: Speculum) {
  const west = cos(declination) * sin(hourAngle)
  const up = cos(lat) * cos(declination) * cos(hourAngle) + sin(lat) * sin(declination)
  return clear360(atan2(-up, -west))
}

const campanusPlace = (sphere: Sphere, position: number) =>
  halfCircle(sphere, atan2(-cos(position), -sin(position) / cos(sphere.lat)))

/** The circle on which a point keeps its share of the ascensional difference. */
function placeUnderPole({ lat }: Sphere, significator: Speculum): Arrival {
  const { declination, ascensionalDifference, hourAngle } = significator
  const dayArc = 90 + ascensionalDifference
  const isUp = Math.abs(hourAngle) <= dayArc
  const share = isUp ? Math.abs(hourAngle) / dayArc : (180 - Math.abs(hourAngle)) / (180 - dayArc)
  const side = hourAngle < 0 ? -1 : 1
  const difference = share * ascensionalDifference
  const pole = declination === 0 ? tan(lat * share) : sin(difference) / tan(declination)
  return circleOfPosition(hourAngle - side * difference, side * pole)
}

const placidus = { positionOf: placidusPosition, placeAt: placidusPlace }
const regiomontanus = { positionOf: regiomontanusPosition, placeAt: regiomontanusPlace }
const campanus = { positionOf: campanusPosition, placeAt: campanusPlace }

const onPosition = (scale: Pick<Method, 'positionOf' | 'placeAt'>): Method => ({
  ...scale,
  placeOf: (sphere, significator) => scale.placeAt(sphere, scale.positionOf(sphere, significator))
})

/** By the codes of the settings. Under the pole Placidus has no positions of its own, and borrows those of the semi-arcs. */
export const methods = {
  PS: onPosition(placidus),
  PU: { ...placidus, placeOf: placeUnderPole },
  R: onPosition(regiomontanus),
  C: onPosition(campanus)
} satisfies Record<string, Method>
export type MethodCode = keyof typeof methods

import { equatorial } from '../../charts/equator'
import { asin, cos, sin } from './degrees'
import type { EclipticPlace } from './speculum'

/** Aspects by the ids of the app. */
export const conjunction = 1
export const opposition = 2
/** Equal declination on the same side of the equator, and on the other one. */
export const parallel = 21
export const contraParallel = 22

/** Along the signs, or through the houses. */
export const waysOf: Record<number, readonly number[]> = {
  [conjunction]: [0],
  [opposition]: [180],
  3: [120, -120],
  4: [90, -90],
  5: [60, -60]
}

/** A degree that a point looks at. */
export interface Ray {
  aspect: number
  from: (point: EclipticPlace) => EclipticPlace
}

export interface RayRules {
  /** Whether latitudes count. Where they don't, a point is the degree of the ecliptic at its longitude. */
  hasLatitude: boolean
  /** The latitude goes round the circle with the aspect: none in the square, the opposite one in the opposition. */
  bianchini: boolean
  obliquity: number
}

export function raysOf(aspect: number, { hasLatitude, bianchini, obliquity }: RayRules): Ray[] {
  if (aspect === parallel || aspect === contraParallel) return equalDeclinations(aspect, obliquity)
  return (waysOf[aspect] ?? []).map((way) => ({
    aspect,
    from: ({ lng, lat }) => ({ lng: lng + way, lat: !hasLatitude ? 0 : bianchini ? asin(sin(lat) * cos(way)) : lat })
  }))
}

/** The two degrees of the ecliptic with the declination of the point itself, and those across from them. */
function equalDeclinations(aspect: number, obliquity: number): Ray[] {
  const side = aspect === parallel ? 1 : -1
  const rising = ({ lng, lat }: EclipticPlace) =>
    asin((side * sin(equatorial(lng, lat, obliquity).declination)) / sin(obliquity))
  return [
    { aspect, from: (point) => ({ lng: rising(point), lat: 0 }) },
    { aspect, from: (point) => ({ lng: 180 - rising(point), lat: 0 }) }
  ]
}

import type { ChartPoint, DoubleChart } from '@korvani/contract'
import { equatorial } from '../../charts/equator'
import { arc, clear360 } from '../../charts/zodiac'
import { asin, tan } from './degrees'

/** The sky as it turns over a place. All angles are degrees. */
export interface Sphere {
  /** Of the place, south below 0. */
  lat: number
  /** How far the ecliptic leans against the equator. */
  obliquity: number
  /** The midheaven's right ascension. */
  meridian: number
}

/** A place in the tropical zodiac. */
export interface EclipticPlace {
  lng: number
  lat: number
}

/**
 * How a point of the sky stands over the place. Where it never rises or never sets it has no ascensional difference,
 * and what depends on that is not a number.
 */
export interface Speculum {
  ascension: number
  declination: number
  /** Above 0 where the point stays up for more than half a day. */
  ascensionalDifference: number
  /** What the meridian has turned since the point culminated: below 0 in the east, above 0 in the west. */
  hourAngle: number
}

export function speculum({ lat, obliquity, meridian }: Sphere, place: EclipticPlace): Speculum {
  const { ascension, declination } = equatorial(place.lng, place.lat, obliquity)
  return {
    ascension,
    declination,
    ascensionalDifference: ascensionalDifference(lat, declination),
    hourAngle: arc(ascension, meridian)
  }
}

export const ascensionalDifference = (lat: number, declination: number) => asin(tan(lat) * tan(declination))

/** The degree of the equator that rises with a point. */
export const obliqueAscension = ({ ascension, ascensionalDifference }: Speculum) =>
  clear360(ascension - ascensionalDifference)

/** Tells of each point of both rings how it rises over a latitude. What never rises or sets has nothing to tell. */
export const withSpecula = (chart: DoubleChart, lat: number): DoubleChart => ({
  ...chart,
  planets1: chart.planets1.map((point) => withSpeculum(point, lat)),
  planets2: chart.planets2.map((point) => withSpeculum(point, lat))
})

function withSpeculum(point: ChartPoint, lat: number): ChartPoint {
  const { right_ascension, declination } = point
  const ascension_difference = ascensionalDifference(lat, declination)
  if (isNaN(ascension_difference)) return point
  const oblique_ascension = clear360(right_ascension - ascension_difference)
  return { ...point, placidian_speculum: { right_ascension, ascension_difference, oblique_ascension } }
}

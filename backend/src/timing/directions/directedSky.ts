import { equatorial } from '../../charts/equator'
import { byName, type Point, type Sky } from '../../charts/sky'
import { arc, clear360 } from '../../charts/zodiac'
import { turnedHouses } from '../../sky/ephemeris'
import { atan2, asin, cos, sin, tan } from './degrees'
import { eclipticPlace, sphereOver } from './natal'
import { arcOfDirection, methods, type MethodCode, type Arrival } from './places'
import { speculum, type EclipticPlace, type Sphere } from './speculum'

export interface DirectedBy {
  method: MethodCode
  /** What is directed: 1 the planet with its latitude, 2 its degree of the zodiac; 3 its way along the equator. */
  type: 1 | 2 | 3
  /** Degrees that the sphere turns in a day of life. */
  pace: number
}

/**
 * The sky after the sphere has turned: angles are those of the new meridian, and each planet stands in the degree that
 * has come to its place. So a planet of the outer ring joins one of the inner ring when the list has them directed.
 */
export function directedSky(sky: Sky, equator: number, { method, type, pace }: DirectedBy): Sky {
  const { frame, obliquity } = sky
  const sphere = sphereOver(frame, frame.place)
  const turned = turnedHouses(clear360(sphere.meridian + equator), sphere.lat, obliquity)
  const angles: Record<string, number> = {
    Asc: turned.asc,
    Mc: turned.mc,
    Des: turned.asc + 180,
    Ic: turned.mc + 180,
    Vertex: turned.vertex,
    EP: turned.eastPoint
  }

  const points = sky.points.flatMap((point): Point | [] => {
    const angle = angles[point.name]
    const place = eclipticPlace(point, frame.ayanamsa)
    const directed = () => {
      if (type === 3) return alongEquator(sphere, place, equator)
      const target = speculum(sphere, { ...place, lat: type === 1 ? place.lat : 0 })
      return { lng: degreeCarriedTo(sphere, methods[method].placeOf(sphere, target), equator), lat: 0 }
    }
    const { lng, lat } = angle === undefined ? directed() : { lng: angle, lat: 0 }
    return isNaN(lng) ? [] : { ...point, lng: clear360(lng - frame.ayanamsa), lat, pace }
  })
  return { ...sky, points, frame: { ...frame, points: byName(points) } }
}

/**
 * While the sphere turned the planets went on, the Moon by some degrees. What was reckoned from the birth, as lots are,
 * stays.
 */
export function movedOn(sky: Sky, later: Sky): Sky {
  const points = sky.points.map((point) => ({ ...point, ...(point.speed !== 0 && later.frame.points.get(point.name)) }))
  return { ...sky, points }
}

function alongEquator({ obliquity }: Sphere, point: EclipticPlace, equator: number): EclipticPlace {
  const { ascension, declination } = equatorial(point.lng, point.lat, obliquity)
  const there = ascension + equator
  const height = sin(declination) * cos(obliquity) - cos(declination) * sin(obliquity) * sin(there)
  const along = sin(there) * cos(obliquity) + tan(declination) * sin(obliquity)
  return { lng: atan2(along, cos(there)), lat: asin(height) }
}

/** Which degree of the zodiac the sphere brings to a place by turning so far. Not a number where none gets there. */
function degreeCarriedTo(sphere: Sphere, place: Arrival, equator: number) {
  /** Grows along the zodiac, but for one leap on its far side. */
  const beyond = (lng: number) => arc(equator, arcOfDirection(speculum(sphere, { lng, lat: 0 }), place))
  for (let lng = 0; lng < 360; lng += 30) {
    let [from, to] = [lng, lng + 30]
    const [start, end] = [beyond(from), beyond(to)]
    if (!(start <= 0 && end > 0 && end - start < 180)) continue
    while (to - from > 1e-7) {
      const middle = (from + to) / 2
      if (beyond(middle) > 0) to = middle
      else from = middle
    }
    return from
  }
  return NaN
}

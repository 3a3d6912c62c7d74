import { arc, clear360 } from '../../charts/zodiac'
import { Refusal } from '../../core/handlers'
import { atan2, cos, sin, tan } from './degrees'
import { obliqueAscension, speculum, type Sphere } from './speculum'

// The zodiac turns by the clock of the equator, but rises aslant: some signs take three hours, others one.

/** Within the polar circles some degrees never rise. */
export const risesWhole = ({ lat, obliquity }: Sphere) => Math.abs(lat) + obliquity < 90

/** How much of the equator rises with each sign. `ayanamsa` is where the signs begin. */
export function risingTimes(sphere: Sphere, ayanamsa: number) {
  const ascensions = Array.from({ length: 13 }, (_, sign) => ascensionOf(sphere, 30 * sign + ayanamsa))
  return ascensions.slice(1).map((ascension, sign) => clear360(ascension - (ascensions[sign] ?? NaN)))
}

export const ascensionOf = (sphere: Sphere, lng: number) => obliqueAscension(speculum(sphere, { lng, lat: 0 }))

/** The degree of the zodiac that rises with one of the equator. */
export const degreeRisingWith = ({ lat, obliquity }: Sphere, ascension: number) =>
  clear360(atan2(sin(ascension), cos(ascension) * cos(obliquity) - tan(lat) * sin(obliquity)))

/** The way through the zodiac that a degree makes while so much of the equator rises. */
export function releasedBy(sphere: Sphere, lng: number, equator: number) {
  const there = degreeRisingWith(sphere, ascensionOf(sphere, lng) + equator)
  return equator + arc(lng + equator, there)
}

export function refuseWithinPolarCircle(sphere: Sphere) {
  if (!risesWhole(sphere)) throw new Refusal('出生地在极圈内，有些星座从不升起，不能绕行')
}

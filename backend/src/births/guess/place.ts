import { arc, clear360 } from '../../charts/zodiac'
import { houses, obliquity } from '../../sky/ephemeris'

export interface FoundMoment {
  julianDay: number
  lat: number
  lng: number
}

/** Where on Earth these degrees rose and culminated at the moment; undefined when nowhere. */
export function placeOf(julianDay: number, asc: number, mc: number): FoundMoment | undefined {
  const [rising, culminating] = [asc + half, mc + half]
  const tilt = obliquity(julianDay) * radian
  // How far the sky has turned at the place, and at Greenwich: their difference is the longitude.
  const turned = ascensionOf(culminating, tilt)
  const lng = arc(ascensionOf(houses(julianDay, greenwich).mc, tilt), turned)
  const cot = 1 / Math.tan(rising * radian)
  const [sin, cos] = [Math.sin(turned * radian), Math.cos(turned * radian)]
  const lat = Math.atan(-(cot * cos + sin * Math.cos(tilt)) / Math.sin(tilt)) / radian

  // The same sum holds for the degree that sets.
  const isRising = Math.abs(arc(houses(julianDay, { lat, lng }).asc, rising)) < 0.1
  return isRising ? { julianDay, lat: round(lat), lng: round(lng) } : undefined
}

const greenwich = { lat: 0, lng: 0 }
const radian = Math.PI / 180
/** Charts cut degrees off at whole minutes. */
const half = 0.5 / 60
/** A kilometre. */
const round = (degrees: number) => Math.round(degrees * 100) / 100

const ascensionOf = (lng: number, tilt: number) =>
  clear360(Math.atan2(Math.sin(lng * radian) * Math.cos(tilt), Math.cos(lng * radian)) / radian)

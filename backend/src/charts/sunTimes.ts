import type { SingleChart } from '@korvani/contract'
import { obliquity, positions } from '../sky/ephemeris'
import { clockTime } from '../sky/moment'
import type { ChartFrame, Coordinates } from './frame'
import { arc } from './zodiac'

/**
 * Sunrise and sunset of the chart's date, and the planets that rule the day and the hour of its moment. Days begin with
 * sunrise: before it yesterday's ruler still reigns. Day and night have twelve hours each, long or short as the season
 * makes them. Undefined where the Sun does not rise or set.
 */
export function planetaryHost({ julianDay, clock, place }: ChartFrame): SingleChart['planetary_host'] {
  const daylight = daylightNear(julianDay, place)
  const noonNearest = noonAt(place)

  const yesterday = noonNearest(julianDay) - 1
  const turns = [yesterday, yesterday + 1, yesterday + 2].flatMap(daylight)
  const last = turns.findLastIndex((turn) => turn <= julianDay)
  const [from = NaN, to = NaN] = turns.slice(last)
  const hour = 12 * last + Math.floor((12 * (julianDay - from)) / (to - from))

  const [rise = NaN, set = NaN] = daylight(noonNearest(dateBy(clock, julianDay) + clock / 24))
  if (isNaN(hour + rise + set)) return undefined
  const date = dateBy(calendarAt(place, clock), yesterday)
  /** Whole minutes, which is all that the air allows to know. */
  const printed = (moment: number) => clockTime(Math.round((moment - clock / 24) * 1440) / 1440, 0)
  return {
    sun_rise: printed(rise),
    sun_set: printed(set),
    host_day: hourRuler(date, 24 * Math.floor(last / 2)),
    host_hour: hourRuler(date, hour)
  }
}

/** The place's own noon next to a moment. */
export const noonAt =
  ({ lng }: Coordinates) =>
  (moment: number) =>
    Math.round(moment + lng / 360) - lng / 360

/** The Julian day number of the date that a clock shows, to the second. */
export const dateBy = (hoursWest: number, moment: number) =>
  Math.floor(Math.round((moment - hoursWest / 24 + 0.5) * 86400) / 86400)

/**
 * The clock by which the place counts its days. Whoever looks at the sky over a far place may keep their own, which can
 * show another date there: then the Sun's time counts.
 */
export function calendarAt({ lng }: Coordinates, clock: number) {
  const isOfPlace = Math.abs(arc(clock * 15, -lng)) < 90
  return isOfPlace ? clock : -lng / 15
}

/** The planets take turns without a break; the first hour of Julian day 0, a Monday, was the Moon's. */
export const hourRuler = (date: number, hour: number) => rulers[(24 * date + hour) % 7] ?? ''
const rulers = ['Moon', 'Saturn', 'Jupiter', 'Mars', 'Sun', 'Venus', 'Mercury']

/**
 * Sunrise and sunset around any mean noon of the place within days of the moment; not a number where there is none.
 * The library could tell them too, but takes a hundred times longer.
 */
export function daylightNear(moment: number, place: Coordinates) {
  const { lng, speed } = positions(moment, ['Sun']).Sun
  const tilt = obliquity(moment) * radian
  const lat = place.lat * radian

  function crossing(noon: number, side: -1 | 1) {
    const overhead = siderealTime(noon) + place.lng
    let time = noon
    let cosine = 0
    for (let round = 0; round < 4; round++) {
      const sun = (lng + speed * (time - moment)) * radian
      const ascension = Math.atan2(Math.sin(sun) * Math.cos(tilt), Math.cos(sun)) / radian
      const declination = Math.asin(Math.sin(sun) * Math.sin(tilt))
      cosine = (horizon - Math.sin(lat) * Math.sin(declination)) / (Math.cos(lat) * Math.cos(declination))
      const hourAngle = Math.acos(Math.max(-1, Math.min(1, cosine))) / radian
      time = noon + (side * hourAngle - arc(ascension, overhead)) / turnPerDay
    }
    return Math.abs(cosine) > 1 ? NaN : time
  }
  return (noon: number) => [crossing(noon, -1), crossing(noon, 1)]
}

const radian = Math.PI / 180
/** The upper limb touches the horizon 50′ below it: 16′ are half the Sun, 34′ what the air lifts it. */
const horizon = Math.sin((-50 / 60) * radian)
const turnPerDay = 360.98564737
/** The meridian of Greenwich, in degrees. */
const siderealTime = (julianDay: number) => 280.46061837 + turnPerDay * (julianDay - 2451545)

import type { PlanetaryHours } from '@korvani/contract'
import type { Coordinates } from '../../charts/frame'
import { dateBy, daylightNear, hourRuler, noonAt } from '../../charts/sunTimes'
import { Refusal } from '../../core/handlers'
import { clockTime } from '../../sky/moment'
import { motionOf, passages } from './search'

/**
 * Twelve hours from sunrise to sunset, twelve until the next sunrise. Year and month are ruled by the day on which they
 * begin, as the old calendars did it: here by the day on which the Sun enters Aries, and its present sign.
 */
export function planetaryHours(midnight: number, clock: number, place: Coordinates): PlanetaryHours {
  const daylight = daylightNear(midnight + 0.5, place)
  const noon = noonAt(place)(midnight + 0.5)
  const [rise = NaN, set = NaN] = daylight(noon)
  const [nextRise = NaN] = daylight(noon + 1)
  if (isNaN(rise + set + nextRise)) throw new Refusal('这一天太阳没有升起或落下，没有行星时')

  const date = dateBy(clock, midnight)
  const hours = [...twelfths(rise, set), ...twelfths(set, nextRise)]
  const [yearBegins, monthBegins] = [lastEntry(midnight + 1, [0]), lastEntry(midnight + 1, signStarts)]
  return {
    year_planet: hourRuler(dateBy(clock, yearBegins), 0),
    month_planet: hourRuler(dateBy(clock, monthBegins), 0),
    day_planet: hourRuler(date, 0),
    planet_hours: hours.map(([start, end], hour) => ({
      start: printed(start, clock),
      end: printed(end, clock),
      planet: hourRuler(date, hour)
    }))
  }
}

const twelfths = (from: number, to: number) =>
  Array.from(
    { length: 12 },
    (_, hour) => [hour, hour + 1].map((part) => from + ((to - from) * part) / 12) as [number, number]
  )

/** Whole minutes, which is all that the air allows to know. */
const printed = (moment: number, clock: number) => clockTime(Math.round((moment - clock / 24) * 1440) / 1440, 0)

const signStarts = Array.from({ length: 12 }, (_, index) => index * 30)

/** When the Sun last came to one of these longitudes. */
function lastEntry(moment: number, longitudes: readonly number[]) {
  const marks = Array.from({ length: 14 }, (_, index) => moment - 30 * (13 - index))
  return passages(motionOf('Sun'), marks, longitudes).at(-1)?.moment ?? moment
}

import type { Rings } from '../../charts/chart'
import { atPace, directed, lngOf, still } from '../../charts/derived'
import { lastReturn, progressed, type Birth } from '../../charts/moments'
import {
  birthShape,
  paceShape,
  placeShape,
  returnShape,
  transitPlaceShape,
  transitShape,
  type ChartSettings
} from '../../charts/request'
import { showSameSky, skyAt, zodiacAt, type Instant, type Sky } from '../../charts/sky'
import { arc } from '../../charts/zodiac'
import type { ReadPart } from '../../core/handlers'
import { positions } from '../../sky/ephemeris'

/** What a kind of chart shows. Each of its two charts may be asked for with settings of its own. */
export interface ChartViews {
  single?: (settings: ChartSettings) => Sky
  double?: (settings: ChartSettings) => Rings
  /** Directed chart over a return, beside the return over the birth. */
  secondDouble?: (settings: ChartSettings) => Rings
  /** The main preset is that of the rings, and the other one that of the single chart. */
  isAboutRings?: boolean
  /** The latitude over which the points of the rings are told to rise and set. */
  speculumLat?: number
  /** How long the signs take to rise. */
  risingTimes?: (settings: ChartSettings) => number[]
  /** What the longitudes of a harmonic chart are multiplied by. */
  division?: (settings: ChartSettings) => number
}

export type Cast = (settings: ChartSettings) => Sky

export const cast = (birth: Birth) => remembered((settings) => skyAt(birth, birth.place, settings))

/** Both charts of a reply mostly show the same sky: their presets differ in orbs alone. */
function remembered(cast: Cast): Cast {
  let known: { settings: ChartSettings; sky: Sky } | undefined
  return (settings) => {
    if (!known || !showSameSky(known.settings, settings)) known = { settings, sky: cast(settings) }
    return known.sky
  }
}

export const birthOf = (read: ReadPart): Birth => ({ ...read(birthShape), place: read(placeShape) })
export const natal = (read: ReadPart) => cast(birthOf(read))

/** The birth stands still inside what moves on. */
export const around =
  (inner: Cast, outer: Cast) =>
  (settings: ChartSettings): Rings => ({ outer: outer(settings), inner: still(inner(settings)) })

export const withBirth = (birth: Cast, other: Cast): ChartViews => ({ single: other, double: around(birth, other) })

/** The sky of the days after a birth, each for so many days of life. */
export function progressedSky(birth: Birth, now: Instant, days: number): Cast {
  const then = progressed(birth, now, days)
  return remembered((settings) => atPace(skyAt(then, birth.place, settings), 1 / days))
}

/** The last return before the chosen moment, seen from the place that the user wants, by the clock of that moment. */
export function returnOf(read: ReadPart, body: 'Sun' | 'Moon'): Birth {
  const { return_address_type, use_sidereal_for_return_chart, sid_mode } = read(returnShape)
  const birth = birthOf(read)
  const now = read(transitShape)
  const mode = use_sidereal_for_return_chart ? sid_mode : undefined
  return {
    ...now,
    julianDay: lastReturn(body, birth.julianDay, now.julianDay, mode),
    place: return_address_type === 0 ? read(transitPlaceShape) : birth.place
  }
}

/** A ring that was moved by a rule, dated by the moment for which it stands. */
export const movedRings = (now: Instant, outer: Sky, inner: Sky, arc: number): Rings => ({
  outer: { ...outer, frame: { ...outer.frame, ...now } },
  inner: still(inner),
  arc
})

/** Everything moves as far as the Sun has come, a day for a year. */
export function solarArc(read: ReadPart): ChartViews {
  const birth = birthOf(read)
  const now = read(transitShape)
  const { day_num_per_year: days } = read(paceShape)
  const then = progressed(birth, now, days).julianDay
  return {
    double(settings) {
      const sky = cast(birth)(settings)
      const { Sun } = positions(then, ['Sun'])
      const way = arc(lngOf(sky, 'Sun'), Sun.lng - zodiacAt(then, settings))
      return movedRings(now, directed(sky, way, Sun.speed / days), sky, way)
    }
  }
}

import { arc } from '../../charts/zodiac'
import { positions } from '../../sky/ephemeris'
import { clockTime } from '../../sky/moment'

/** What is known of the time. Months are written yyyy-MM. */
export interface Frame {
  from: string
  to: string
  planet?: { body: 'Jupiter' | 'Saturn'; lng: number }
}

/**
 * The moments at which Sun and Moon read these degrees, each as the whole minutes that they leave open: the Moon needs
 * almost two for a minute of arc. Once a year the Sun comes by, and hardly ever is the Moon there too.
 */
export function findMoments(frame: Frame, sun: number, moon: number) {
  const found: number[][] = []
  const [first, last] = [Number(frame.from.slice(0, 4)), Number(frame.to.slice(0, 4))]
  for (let year = first - 1; year <= last + 1; year++) {
    const sunThere = reach('Sun', sun + half, springOf(year) + (sun / 360) * yearLength)
    if (Math.abs(arc(positions(sunThere, luminaries).Moon.lng, moon)) > 1) continue
    const [start, end] = [reach('Moon', moon, sunThere), reach('Moon', moon + 2 * half, sunThere)]
    const minutes = wholeMinutes(start, end)
    const [middle = NaN] = minutes
    if (reads(middle, 'Sun', sun, sunLeeway) && isWithin(frame, middle)) found.push(minutes)
  }
  return found
}

const luminaries = ['Sun', 'Moon'] as const
const yearLength = 365.2422
/** Near the spring equinox, when the Sun is back at 0°. */
const springOf = (year: number) => 2451623.8 + (year - 2000) * yearLength

/** Charts cut degrees off at whole minutes, so what is read as a minute lies half a one further on the average. */
const half = 0.5 / 60
/** Other programs, and people who round, are a minute of arc off. */
const sunLeeway = 1.5 / 60
/** Sun and Moon have found the day by then; a slow planet read to the degree alone will do. */
const planetLeeway = 1

/** The nearest moment at which the body stands there. */
function reach(body: 'Sun' | 'Moon', lng: number, near: number) {
  let moment = near
  for (let round = 0; round < 8; round++) {
    const { [body]: position } = positions(moment, [body])
    const way = arc(position.lng, lng) / position.speed
    moment += way
    if (Math.abs(way) < 1e-6) break
  }
  return moment
}

function wholeMinutes(start: number, end: number) {
  const minutes: number[] = []
  for (let minute = Math.ceil(start * 1440 - 0.01); minute < end * 1440; minute++) minutes.push(minute / 1440)
  return minutes
}

function reads(moment: number, body: 'Sun' | 'Jupiter' | 'Saturn', lng: number, leeway: number) {
  return Math.abs(arc(positions(moment, [body])[body].lng, lng + half)) <= leeway
}

/** Where the birth was is unknown yet, so any clock on Earth may have shown the month. */
function isWithin({ from, to, planet }: Frame, moment: number) {
  const [earliest, latest] = [clockTime(moment, 12), clockTime(moment, -14)].map((time) => time.slice(0, 7))
  if ((latest ?? '') < from || (earliest ?? '') > to) return false
  return !planet || reads(moment, planet.body, planet.lng, planetLeeway)
}

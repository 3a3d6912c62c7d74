import { houses, obliquity, positions } from '../sky/ephemeris'
import { equatorial } from './equator'
import { arc, clear360 } from './zodiac'

type Luminary = 'Sun' | 'Moon'
const events = {
  sun_rise: ['Sun', -1],
  sun_set: ['Sun', 1],
  moon_rise: ['Moon', -1],
  moon_set: ['Moon', 1]
} as const satisfies Record<string, readonly [Luminary, -1 | 1]>
export type Rising = keyof typeof events

/**
 * When the Sun and the Moon rise and set on the day around a noon; undefined where they stay above or below the horizon.
 * On a day without a moonrise the one after midnight counts. `isCentre`: when the middle of the disc truly stands at the
 * horizon, which is later in the morning than one sees its edge.
 */
export function risings(noon: number, place: { lat: number; lng: number }, isCentre: boolean) {
  const tilt = obliquity(noon)
  const { meridian } = houses(noon, place, 'A')

  function crossing(event: Rising) {
    const [body, side] = events[event]
    let moment = body === 'Sun' ? noon : noon - 0.5
    for (let round = 0; round < 6; round++) {
      // For a day the Sun goes evenly.
      const seenAt = body === 'Sun' ? noon : moment
      const { lng, lat, speed } = positions(seenAt, [body])[body]
      const { ascension, declination } = equatorial(lng + speed * (moment - seenAt), lat, tilt)
      const half = side * hourAngle(place.lat, declination, horizon(body, speed, isCentre))
      if (isNaN(half)) return undefined
      const fromMeridian = ascension - meridian - turnPerDay * (moment - noon)
      // The Sun's day lies around its own noon, the Moon's after midnight.
      const firstWay = body === 'Sun' ? arc(0, fromMeridian) + half : clear360(fromMeridian + half)
      const step = (round ? arc(0, fromMeridian + half) : firstWay) / (turnPerDay - speed)
      moment += step
      if (Math.abs(step) < 1e-4) break
    }
    return moment
  }

  const known = new Map<Rising, number | undefined>()
  return (event: Rising) => {
    if (!known.has(event)) known.set(event, crossing(event))
    return known.get(event)
  }
}

const turnPerDay = 360.98564737
const radian = Math.PI / 180

/**
 * How high the centre truly stands when the body rises: by geometry, or as one sees its edge, the air lifting it by 34′.
 * The Moon is so near that from the ground it stands lower than from the Earth's centre; the nearer, the faster it goes.
 */
function horizon(body: Luminary, speed: number, isCentre: boolean) {
  if (body === 'Sun') return isCentre ? 0 : -0.833
  const parallax = 0.9507 * Math.sqrt(speed / 13.1764)
  return isCentre ? parallax : 0.7275 * parallax - 0.567
}

/** How far from the meridian a body crosses the horizon; not a number where it never does. */
function hourAngle(lat: number, declination: number, height: number) {
  const [place, body] = [lat * radian, declination * radian]
  const cosine = (Math.sin(height * radian) - Math.sin(place) * Math.sin(body)) / (Math.cos(place) * Math.cos(body))
  return Math.abs(cosine) > 1 ? NaN : Math.acos(cosine) / radian
}

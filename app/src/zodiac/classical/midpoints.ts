import { normalizeDegrees } from '../circle'
import { degreeStr } from '../degreeText'

interface Moving {
  /** The longitude. */
  lng_origin: number
  speed: number
}
interface Point extends Moving {
  name: string
}

export interface AspectAngle {
  type: number
  angle: number
}

/** An aspect of a point to another one, or to the middle between two. */
export interface MidpointContact {
  with: string[]
  type: number
  /** How far apart they are, and how much more than the exact aspect. */
  diff: string
  degree: string
  isApplying: boolean
}

/** What each point touches, by its key. The points that make a midpoint may touch it themselves. */
export function midpointContacts(points: readonly Point[], aspects: readonly AspectAngle[], orb: number) {
  const contacts = new Map(points.map(({ name }): [string, MidpointContact[]] => [name, []]))
  const touch = (from: Moving, to: Moving) => aspects.flatMap((aspect) => contactOf(from, to, aspect, orb) ?? [])

  points.forEach((first, index) => {
    for (const second of points.slice(index + 1)) {
      for (const contact of touch(first, second)) {
        contacts.get(first.name)?.push({ with: [second.name], ...contact })
        contacts.get(second.name)?.push({ with: [first.name], ...contact })
      }
      const middle = {
        lng_origin: midpointOf(first.lng_origin, second.lng_origin),
        speed: (first.speed + second.speed) / 2
      }
      for (const point of points)
        for (const contact of touch(middle, point))
          contacts.get(point.name)?.push({ with: [first.name, second.name], ...contact })
    }
  })
  return contacts
}

/** Always on the shorter way between the two. */
export function midpointOf(first: number, second: number) {
  const [low = 0, high = 0] = [normalizeDegrees(first), normalizeDegrees(second)].sort((a, b) => a - b)
  const half = (high - low) / 2
  return half < 90 ? low + half : normalizeDegrees(low + half - 180)
}

function contactOf(from: Moving, to: Moving, { type, angle }: AspectAngle, orb: number) {
  const way = normalizeDegrees(to.lng_origin - from.lng_origin)
  const separation = way > 180 ? 360 - way : way
  const difference = separation - angle
  if (Math.abs(difference) > orb) return undefined
  const grows = way > 180 ? from.speed > to.speed : to.speed > from.speed
  return { type, diff: degreeStr(separation), degree: degreeStr(difference), isApplying: difference > 0 !== grows }
}

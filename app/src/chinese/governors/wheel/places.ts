import type { ZhengyuHouse, ZhengyuMansion } from '@korvani/contract'
import { spreadGlyphs } from '@/wheel/layout/spreadGlyphs'
import { normalizeDegrees } from '@/zodiac/circle'

// Where things stand on a wheel of the governors. Angles run as on all wheels: counter-clockwise from the left. They may
// lie beyond a full turn, so that what follows each other also does so in numbers.

export interface PlacedHouse extends ZhengyuHouse {
  /** 1-12 */
  house: number
  start: number
  middle: number
}

/** What turns a longitude into an angle: the palace before that of Aries begins in the lower right. */
export function turnOf(houses: Record<number, ZhengyuHouse>) {
  const aries = Object.values(houses).findIndex(({ sign }) => sign === 1)
  const before = houses[aries > 0 ? aries : 12]
  return 120 - (before?.lng ?? 0)
}

export const placeHouses = (houses: Record<number, ZhengyuHouse>, turn: number): PlacedHouse[] =>
  Object.values(houses).map((house, index) => ({
    ...house,
    house: index + 1,
    start: house.lng + turn,
    middle: house.lng + turn + house.arc / 2
  }))

/** The middles of as many equal slots as names need. They are read clockwise, so the first stands at the palace's end. */
export const slotsIn = ({ start, arc }: Pick<PlacedHouse, 'start' | 'arc'>, count: number) =>
  Array.from({ length: count }, (_, index) => start + ((count - index - 0.5) * arc) / count)

/** Where a mansion begins and ends. */
export const placeMansions = (mansions: readonly ZhengyuMansion[], turn: number) =>
  mansions.map((mansion, index) => {
    const next = mansions[(index + 1) % mansions.length] ?? mansion
    const start = mansion.lng + turn
    return { mansion, start, end: start + normalizeDegrees(next.lng - mansion.lng) }
  })

/** Where points truly stand, and where their glyphs have room. */
export function placePoints<Point extends { lng: number }>(points: readonly Point[], turn: number, orb: number) {
  const angles = spreadGlyphs(
    points.map(({ lng }) => lng),
    Math.min(orb, 355 / points.length)
  )
  return points.map((point, index) => ({
    point,
    truly: point.lng + turn,
    angle: (angles[index] ?? point.lng) + turn
  }))
}

import type { Planet } from '../../sky/ephemeris'
import { planetNames } from './words'

/** What stands between the texts of the planets in a house and the text of its sign, and tells when which of them holds. */
export interface Between {
  one: string
  several: string
}

/** One planet alone needs it only where it would say the opposite of the sign. */
export function betweenThem({ one, several }: Between, guests: readonly Planet[], sign: number) {
  const text = guests.length > 1 ? several : guests.some((planet) => contrary[planet].includes(sign)) ? one : ''
  return text.replaceAll('{planets}', planetNames(guests))
}

/** Signs whose manner is the opposite of a planet's: one hurries and the other waits, one shines and the other hides. */
const contrary: Record<Planet, readonly number[]> = {
  Sun: [6, 12],
  Moon: [10, 11],
  Mercury: [9, 12],
  Venus: [1, 6, 8, 10],
  Mars: [2, 4, 6, 7, 10, 12],
  Jupiter: [2, 4, 6, 10],
  Saturn: [1, 3, 5, 9, 11, 12],
  Uranus: [2, 4, 6, 10],
  Neptune: [1, 2, 6, 10],
  Pluto: [3, 7, 9, 11]
}

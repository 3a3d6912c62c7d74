import { degreeStr } from '../degreeText'
import type { PlanetSign } from './dignities'

// Points at the same degree of their signs, whichever signs these are.

type Placed = Pick<PlanetSign, 'name' | 'degree'>

export interface SameDegree {
  planets: string[]
  /** How far two points are apart, where that is what counts. */
  diffStr?: string
}

/** Two by two, within this orb: the end of a sign lies beside the beginning of another one. */
export const withinOrb = (signs: readonly Placed[], orb: number) =>
  signs.flatMap((first, index) =>
    signs.slice(index + 1).flatMap((second): SameDegree[] => {
      const apart = Math.abs(first.degree - second.degree)
      const distance = Math.min(apart, 30 - apart)
      return distance <= orb ? [{ planets: [first.name, second.name], diffStr: degreeStr(distance) }] : []
    })
  )

/** All that share a whole degree, from the lowest on. */
export const inWholeDegree = (signs: readonly Placed[]) =>
  Array.from({ length: 30 }, (_, degree): SameDegree => {
    return { planets: signs.filter((sign) => Math.floor(sign.degree) === degree).map(({ name }) => name) }
  }).filter(({ planets }) => planets.length > 1)

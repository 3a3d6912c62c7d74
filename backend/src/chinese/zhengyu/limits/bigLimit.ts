import type { ZhengyuMarker, ZhengyuPlace } from '@korvani/contract'
import { clear360 } from '../../../charts/zodiac'
import { mod } from '../../cycle'
import { branchOfSign, signFrom, type Ring } from '../ring'

/**
 * 洞微大限: a life goes back through the palaces, from the end of that of life. Each has its years, and its degrees are
 * spent evenly in them.
 */
export interface BigLimit {
  /** Years of the first palace, those of childhood. */
  childYears: number
  hasChildhood: boolean
  /** After which nothing is said any more. */
  mostYears: number
  stageAt: (years: number) => Stage
  /** Degrees gone through. */
  wayAt: (years: number) => number
  placeAt: (years: number) => ZhengyuPlace
  /** 飞限: in the first two years of a palace it looks at that, then at the opposite one, then at the two in trine. */
  flyingAt: (years: number) => number
}

interface Stage {
  /** The palace, 1-12 from 命宫. */
  house: number
  branch: number
  /** The age at which it begins, and its years. */
  from: number
  years: number
  /** Degrees that lie before it, and its own. */
  way: number
  arc: number
}

/** From 相貌 back to 财帛. */
const laterYears = [10, 11, 15, 8, 7, 11, 4.5, 4.5, 4.5, 5, 5]

/** Where the limit flies from yang and from yin palaces, year by year, in branches from their own. */
const flights = [
  [0, 0, 6, 6, 4, -4],
  [0, 0, 6, 6, -4, 4]
]

/** How long childhood lasts, by the degree of life and by whether the birth lies between the equinoxes. */
const childhoods = [
  (degree: number) => 9 + degree / 3,
  (degree: number) => 10 + degree / 3,
  (_: number, isSummerHalf: boolean) => (isSummerHalf ? 9 : 10),
  () => 15
]
export const childhoodCount = childhoods.length
const without = 3

export function bigLimit(life: ZhengyuMarker, ring: Ring, type: number, isSummerHalf: boolean): BigLimit {
  const childYears = childhoods[type]?.(life.degree, isSummerHalf) ?? 9
  let [mostYears, way] = [0, 0]
  const stages = [childYears, ...laterYears].map((years, index): Stage => {
    const sign = signFrom(life.sign, -index)
    const arc = ring.signs[sign - 1]?.arc ?? 30
    const stage = { house: mod(-index, 12) + 1, branch: branchOfSign(sign), from: mostYears, years, way, arc }
    mostYears += years
    way += arc
    return stage
  })
  const [childhood] = stages as [Stage, ...Stage[]]
  const stageAt = (age: number) => stages.findLast(({ from }) => age >= from) ?? childhood

  function wayAt(age: number) {
    const { from, years, way, arc } = stageAt(age)
    return way + (Math.max(0, Math.min(age - from, years)) / years) * arc
  }

  const { lng, arc } = ring.signs[life.sign - 1] ?? { lng: 0, arc: 30 }
  return {
    childYears,
    hasChildhood: type !== without,
    mostYears,
    stageAt,
    wayAt,
    placeAt(age) {
      const { sign, degree, xingxiu, xingxiu_degree } = ring.spotAt(clear360(lng + arc - wayAt(age)))
      return { zhi: branchOfSign(sign), house_degree: degree, xingxiu, xingxiu_degree }
    },
    flyingAt(age) {
      const { branch, from } = stageAt(age)
      return mod(branch + (flights[branch % 2]?.[Math.floor(age - from) % 6] ?? 0), 12)
    }
  }
}

import type { AspectDirection, ChartDataBody, PointAspect } from '@korvani/contract'
import { lots } from './points/lots'
import { pointTypes, type Point } from './sky'
import { arc, signOf } from './zodiac'

export type AspectSettings = Pick<
  ChartDataBody,
  'aspect_calc_type' | 'orbs' | 'orbs_light' | 'points_aspect' | 'customs_aspect'
>

/** Two points at an angle that counts. */
export interface Aspect {
  first: Point
  second: Point
  /** As the app numbers them. */
  id: number
  /** Degrees from exact. */
  orb: number
  direction: AspectDirection
  /** How the first point looks at the second: 1 from the right, where the earlier signs are, 2 from the left. */
  overcoming: PointAspect['overcoming']
  /** Days of life since the points came into orb, and until they leave it, at their present pace. */
  passed: number
  left: number
}

/** Each pair of a ring once, in the ring's order. */
export function aspectsWithin(ring: readonly Point[], settings: AspectSettings) {
  const orbOf = orbsBy(settings)
  const able = ableOf(ring, settings)
  const found: Aspect[] = []
  able.forEach((first, place) => {
    for (let next = place + 1; next < able.length; next++) {
      const second = able[next]
      if (!second || partners[first.name] === second.name) continue
      const aspect = meet(first, second, orbOf)
      if (aspect) found.push(aspect)
    }
  })
  return found
}

/** The outer ring's point comes first. */
export function aspectsBetween(outer: readonly Point[], inner: readonly Point[], settings: AspectSettings) {
  const orbOf = orbsBy(settings)
  const others = ableOf(inner, settings)
  return ableOf(outer, settings).flatMap((first) => others.flatMap((second) => meet(first, second, orbOf) ?? []))
}

/** Of the arabic points only Fortune, Spirit and those that the user chose. */
function ableOf(ring: readonly Point[], { points_aspect, customs_aspect }: AspectSettings) {
  const chosen = new Set(['Fortune', 'SpiritPoint', ...points_aspect, ...customs_aspect.map(lotKey)])
  return ring.filter(({ type, name }) => type !== pointTypes.arabic || chosen.has(name))
}

/** The user's formula for a known point goes by the point's Chinese name, the point itself by its key. */
const lotKeys = new Map(Object.entries(lots).map(([key, { name }]) => [name, key]))
const lotKey = (name: string) => lotKeys.get(name) ?? name

/** They always stand across from each other, which says nothing. */
const partners: Record<string, string> = { NorthNode: 'SouthNode', Asc: 'Des', Mc: 'Ic' }

/** By id less one; the major ones first, which win where orbs overlap. */
export const angles = [0, 180, 120, 90, 60, 30, 150, 45, 135, 72]
const majors = 5

type OrbOf = (id: number, first: Point, second: Point) => number

function orbsBy({ aspect_calc_type, orbs, orbs_light }: AspectSettings): OrbOf {
  if (aspect_calc_type === 1) return (id) => orbs[id - 1] ?? 0
  const lightOf = ({ name }: Point) => orbs_light[name] ?? orbs_light.Other ?? 0
  /** Two lights meet where each reaches half its way. Tradition gives them no minor aspects, so those stay narrow. */
  const byLight: OrbOf = (id, first, second) => {
    const light = (lightOf(first) + lightOf(second)) / 2
    return id <= majors ? light : Math.min(light, 3)
  }
  if (aspect_calc_type === 2) return byLight
  return (id, first, second) => {
    const signs = Math.abs(signOf(first.lng) - signOf(second.lng))
    const isInSign = id <= majors && Math.min(signs, 12 - signs) * 30 === angles[id - 1]
    return isInSign ? byLight(id, first, second) : -1
  }
}

function meet(first: Point, second: Point, orbOf: OrbOf): Aspect | undefined {
  const way = arc(second.lng, first.lng)
  const apart = Math.abs(way)
  let id = 0
  let orb = Infinity
  let widest = 0
  for (let index = 0; index < angles.length && !(index === majors && id); index++) {
    const off = Math.abs(apart - (angles[index] ?? 0))
    if (off >= orb) continue
    const allowed = orbOf(index + 1, first, second)
    if (off > allowed) continue
    id = index + 1
    orb = off
    widest = allowed
  }
  if (!id) return undefined

  const speed = first.pace - second.pace
  /** Beyond exact in the direction in which the first point moves past the second; negative before. */
  const beyond = (way - Math.sign(way) * (angles[id - 1] ?? 0)) * Math.sign(speed)
  const pace = Math.abs(speed)
  return {
    first,
    second,
    id,
    orb,
    direction: pace === 0 ? 0 : beyond < 0 ? 1 : 2,
    overcoming: id <= 2 ? 0 : way < 0 ? 1 : 2,
    passed: pace && (widest + beyond) / pace,
    left: pace && (widest - beyond) / pace
  }
}

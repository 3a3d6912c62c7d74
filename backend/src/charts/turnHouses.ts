import type { ChartDataBody } from '@korvani/contract'
import { planets } from '../sky/ephemeris'
import { houseOf } from './houses'
import { byName, type Sky } from './sky'
import { clear360 } from './zodiac'

export type TurnSettings = Pick<ChartDataBody, 'to_house_int' | 'to_planet_house' | 'to_house_mc_type'>

/**
 * Counts the houses from another one, to read the chart for another person or matter. The ascendant goes along: it
 * keeps its distance to the first cusp. So does the midheaven, either by the same way or by staying with the tenth cusp,
 * as the user likes it.
 */
export function turnHouses(sky: Sky, { to_house_int, to_planet_house, to_house_mc_type }: TurnSettings): Sky {
  const { cusps, points } = sky.frame
  const target = points.get(to_planet_house)
  const start = target ? houseOf(target.lng, cusps) : to_house_int
  if (start < 2) return sky

  const turned = [...cusps.slice(start - 1), ...cusps.slice(0, start - 1)]
  const wayOf = (house: number) => (turned[house - 1] ?? 0) - (cusps[house - 1] ?? 0)
  const ascWay = wayOf(1)
  const mcWay = to_house_mc_type === 1 ? wayOf(10) : ascWay
  const ways: Record<string, number> = { Asc: ascWay, Des: ascWay, Mc: mcWay, Ic: mcWay }
  const moved = sky.points.map((point) => ({ ...point, lng: clear360(point.lng + (ways[point.name] ?? 0)) }))
  return {
    ...sky,
    points: moved,
    frame: { ...sky.frame, cusps: turned, points: byName(moved) }
  }
}

/** Whose house can be made the first. */
export const turningPoints = [...planets, 'NorthNode', 'Lilith']

import type { ChartDataBody } from '@korvani/contract'
import { ayanamsa, obliquity, positions, type Body, type HouseSystem } from '../sky/ephemeris'
import type { ChartFrame, FramePoint, Place } from './frame'
import { anglesAt } from './houses'
import { clear360 } from './zodiac'

/** Everything that a chart can show, in the order in which it is shown. Charts of any kind are made from one or two. */
export interface Sky {
  frame: ChartFrame
  obliquity: number
  points: readonly Point[]
}

export interface Point extends FramePoint {
  name: string
  type: PointType
  /** Made up by the user. */
  isOwn?: boolean
  info?: string
}

/** The numbers by which the app sorts points into its tables. */
export const pointTypes = { personal: 1, social: 2, outer: 3, asteroid: 4, other: 5, uranian: 6, arabic: 7 } as const
export type PointType = (typeof pointTypes)[keyof typeof pointTypes]

export interface Instant {
  julianDay: number
  /** Hours west of UTC of the clock at the place, daylight saving time included. */
  clock: number
}

export type SkySettings = Pick<
  ChartDataBody,
  'flag' | 'use_ayanamsa' | 'sid_mode' | 'node_true' | 'lilith_true' | 'has_addition' | 'has_hamburg'
> & { hsys: HouseSystem }

export function skyAt({ julianDay, clock }: Instant, place: Place, settings: SkySettings): Sky {
  const isSidereal = settings.flag === 1 && settings.use_ayanamsa
  const shift = isSidereal ? ayanamsa(julianDay, settings.sid_mode) : 0
  const { cusps, asc, mc, vertex, eastPoint } = anglesAt(julianDay, place, settings.hsys, shift)

  const points: Point[] = []
  const add = (name: string, type: PointType, { lng, lat, speed }: FramePoint) =>
    points.push({ name, type, lng: clear360(lng - shift), lat, speed })
  const addBodies = (type: PointType, bodies: readonly Body[]) => {
    const found: Partial<Record<Body, FramePoint>> = positions(julianDay, bodies)
    for (const body of bodies) if (found[body]) add(body, type, found[body])
  }
  const addAngle = (name: string, lng: number) => points.push({ name, type: pointTypes.other, lng, lat: 0, speed: 0 })

  addBodies(pointTypes.personal, ['Sun', 'Moon', 'Mercury', 'Venus', 'Mars'])
  addBodies(pointTypes.social, ['Jupiter', 'Saturn'])
  addBodies(pointTypes.outer, ['Uranus', 'Neptune', 'Pluto'])
  addBodies(pointTypes.asteroid, ['Chiron', 'Ceres', 'Pallas', 'Juno', 'Vesta'])
  if (settings.has_addition) addBodies(pointTypes.asteroid, ['Pholus'])
  const node = settings.node_true ? 'TrueNode' : 'MeanNode'
  const lilith = settings.lilith_true ? 'TrueLilith' : 'MeanLilith'
  const moving = positions(julianDay, [node, lilith])
  add('NorthNode', pointTypes.other, moving[node])
  add('SouthNode', pointTypes.other, { ...moving[node], lng: moving[node].lng + 180 })
  add('Lilith', pointTypes.other, moving[lilith])
  addAngle('Asc', asc)
  addAngle('Mc', mc)
  addAngle('Ic', clear360(mc + 180))
  addAngle('Des', clear360(asc + 180))
  addAngle('Vertex', vertex)
  addAngle('EP', eastPoint)
  if (settings.has_hamburg) addBodies(pointTypes.uranian, uranians)

  const byName = new Map(points.map((point) => [point.name, point]))
  const sun = byName.get('Sun')?.lng ?? 0
  return {
    frame: { julianDay, clock, place, ayanamsa: shift, isDay: clear360(sun - asc) > 180, cusps, points: byName },
    obliquity: obliquity(julianDay),
    points
  }
}

const uranians = ['Cupido', 'Hades', 'Zeus', 'Kronos', 'Apollon', 'Admetos', 'Vulcanus', 'Poseidon'] as const

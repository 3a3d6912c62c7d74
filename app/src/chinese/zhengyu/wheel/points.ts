import type { ZhengyuPlanet } from '@korvani/contract'
import {
  circlePath,
  linePath,
  placeAt,
  reach,
  sectorPath,
  type Band,
  type Layer,
  type Mark
} from '@/wheel/layout/layer'
import { onCircle } from '../degrees'
import { zhengyuPlanetTable } from '../tables'
import { motionColour, type ZhengyuLook } from './look'
import { placePoints } from './places'

/** One ring of points around the wheel. */
export interface GovernorRing<Point extends ZhengyuPlanet> {
  points: readonly Point[]
  /** Of the glyphs. */
  radius: number
  band: Band
  /** From the place in the ring of mansions to the glyph. */
  leader: readonly [from: number, to: number]
  /** Degrees that glyphs keep apart. */
  orb: number
  size: number
  /** On which side of a glyph its small labels stand: 1 away from the middle. */
  labelSide: 1 | -1
  word: (point: Point) => string
  isOnLimit: (point: Point) => boolean
  /** The glyphs are not coloured by their motion. */
  isPlain?: boolean
}

export function layoutPoints<Point extends ZhengyuPlanet>(
  ring: GovernorRing<Point>,
  turn: number,
  look: ZhengyuLook
): Layer<Point> {
  const { colours, settings } = look
  const placed = placePoints(
    ring.points.filter(({ name }) => zhengyuPlanetTable.has(name)),
    turn,
    ring.orb
  )
  const angles = placed.map(({ angle }) => angle)
  const [from, to] = ring.leader
  const abbr = ({ name }: Point) => zhengyuPlanetTable.get(name)?.abbr ?? ''

  const marks = placed.flatMap(({ point, angle }): Mark[] => {
    const place = placeAt(angle, ring.radius)
    const motion = ring.isPlain ? 0 : point.speed_status
    const colour = ring.isOnLimit(point) ? onLimit.text : motionColour(motion, colours)
    const side = (place.x > 365 ? 1 : -1) * ring.labelSide
    const label = (text: string, below: 1 | -1): Mark => ({
      text,
      size: 12,
      colour: colours.font_color,
      x: place.x + side * 0.85 * ring.size,
      y: place.y + below * 0.45 * ring.size
    })
    return [
      { text: abbr(point), size: ring.size, colour, ...place },
      ...(settings.showStarDegree ? [label(`${Math.trunc(onCircle(point.degree, settings.degreeType))}`, 1)] : []),
      ...(settings.showStarHuayao && ring.word(point) ? [label(ring.word(point), -1)] : [])
    ]
  })
  const grounds = placed.filter(({ point }) => ring.isOnLimit(point))
  return {
    shapes: [
      {
        d: placed.map(({ truly, angle }) => linePath(placeAt(truly, from), placeAt(angle, to))).join(''),
        stroke: colours.font_color
      },
      { d: grounds.map(({ angle }) => circlePath(14, placeAt(angle, ring.radius))).join(''), fill: onLimit.ground }
    ],
    marks,
    areas: () =>
      placed.map(({ point, angle }) => ({
        d: sectorPath(...reach(angle, angles, 3 * ring.orb), ring.band),
        name: zhengyuPlanetTable.get(point.name)?.name ?? '',
        target: point
      }))
  }
}

/** A point on the degree that the life has reached. */
const onLimit = { ground: '#fabbd3', text: '#8a1c45' }

import { normalizeDegrees } from '@/zodiac/circle'
import { pointAt, wheelCentre } from './geometry'

/** A part of a wheel's drawing: shapes, what is written over them, and where it can be tapped. */
export interface Layer<Target = never> {
  shapes?: Shape[]
  marks?: Mark[]
  /** Asked for when the drawing has been shown. */
  areas?: () => Area<Target>[]
  /** The colour that lies under the marks: they stand free of the lines that they cover. */
  ground?: string
}

/** A disc, or all lines of one kind. */
export interface Shape {
  d: string
  fill?: string
  stroke?: string
  /** In px, whatever the size of the wheel. */
  width?: number
  /** Strokes and gaps, in px. */
  dashes?: string
}

/** A glyph of the icon set, or a text. It stands upright around its place. */
export interface Mark extends Spot {
  glyph?: string
  text?: string
  size: number
  colour: string
  /** Degrees, clockwise. */
  turn?: number
  /** In place of the layer's. */
  ground?: string
}

export interface Area<Target> {
  d: string
  name: string
  target: Target
}

export interface Spot {
  x: number
  y: number
}
/** Radii from the inside out. */
export type Band = readonly [inner: number, outer: number]
export const middleOf = ([inner, outer]: Band) => (inner + outer) / 2

/** Hundredths of a unit are finer than any screen shows, and keep paths short. */
export const short = (length: number) => Math.round(length * 100) / 100

export function placeAt(angle: number, radius: number): Spot {
  const { x, y } = pointAt(angle, radius)
  return { x: short(x), y: short(y) }
}

export const linePath = (from: Spot, to: Spot) => `M${from.x} ${from.y}L${to.x} ${to.y}`

/** Lines along the radius, one at each angle. */
export const spokesPath = (angles: readonly number[], [inner, outer]: Band) =>
  angles.map((angle) => linePath(placeAt(angle, inner), placeAt(angle, outer))).join('')

export const circlePath = (radius: number, { x, y }: Spot = { x: wheelCentre, y: wheelCentre }) =>
  `M${short(x - radius)} ${y}a${radius} ${radius} 0 1 0 ${2 * radius} 0a${radius} ${radius} 0 1 0 ${-2 * radius} 0z`

/** Under hollow glyphs, so that no line shows inside them. */
export const glyphGround = (marks: readonly Mark[], fill: string): Shape => ({
  d: marks.map((mark) => (mark.glyph ? circlePath(short(0.4 * mark.size), mark) : '')).join(''),
  fill
})

/** The part of a band between two angles. */
export function sectorPath(from: number, to: number, [inner, outer]: Band) {
  const isLarge = to - from > 180 ? 1 : 0
  const arc = (radius: number, isBack: 0 | 1, { x, y }: Spot) => `A${radius} ${radius} 0 ${isLarge} ${isBack} ${x} ${y}`
  const side = linePath(placeAt(from, inner), placeAt(from, outer))
  const { x, y } = placeAt(to, inner)
  return `${side}${arc(outer, 0, placeAt(to, outer))}L${x} ${y}${arc(inner, 1, placeAt(from, inner))}`
}

/** Where one of these angles is tapped: halfway to the next one on either side, in all no wider than a fingertip. */
export function reach(angle: number, angles: readonly number[], fingertip: number) {
  const others = angles.filter((other) => other !== angle)
  const half = (gaps: number[]) => Math.min(fingertip, ...gaps) / 2
  return [
    angle - half(others.map((other) => normalizeDegrees(angle - other))),
    angle + half(others.map((other) => normalizeDegrees(other - angle)))
  ] as const
}

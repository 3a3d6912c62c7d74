import type { ChartColours } from '@korvani/contract'

/** How the user wants wheels to be drawn. */
export interface WheelStyle {
  colours: ChartColours
  isProfessional: boolean
  /** Words stand in place of glyphs. */
  inWords: boolean
  /** Signs are named in their middle; otherwise at the cusps, with the cusps' degrees. */
  hasSignAreas: boolean
  hasSignLines: boolean
  /** Points are coloured 0 each by its own, 1 by sign, 2 by direction, 3 by the ruler of the term. */
  pointColourType: number
  termType: number
  /** Whether lines tell how exact an aspect is by dashes too, or by their width alone. */
  hasDashedAspects: boolean
}

/** What is special about one wheel. */
export interface OwnLook {
  /** Only these points keep their colours: the rulers of the running periods, on wheels inside rings of periods. */
  lords?: readonly string[]
  /** What others wear instead, on wheels that have a colour of their own for it. */
  grey?: string
  /** The sign rulers that the user has marked. On classic wheels they keep their colours, and so do their aspects. */
  markedHosts?: readonly string[]
  /** Professional wheels write arabic points in full. */
  arabicFullWord?: boolean
  /** Professional wheels name the aspects on their lines, if the user wants it. */
  hasAspectGlyphs?: boolean
}

export type WheelLook = WheelStyle & OwnLook

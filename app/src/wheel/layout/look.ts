import type { ChartColours } from '@korvani/contract'

/** How the user wants wheels to be drawn. */
export interface WheelLook {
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
  hasAspectGlyphs: boolean
}

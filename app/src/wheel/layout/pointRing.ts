import type { ChartPoint } from '@korvani/contract'

/** One ring of points. Glyphs move along it until each has its room. */
export interface PointRing {
  points: readonly ChartPoint[]
  /** The radius of the glyphs on classic wheels. */
  rPlanetIcon: number
  /** On professional wheels, the radius of the glyphs and the one that the rows under them may reach. */
  rCorePlanetPoint: number
  rRowEnd: number
  /** Leaves the room of the minutes to the rest of a row. */
  withoutMinutes?: boolean
  /** How many degrees neighbouring glyphs keep apart. */
  orb: number
}

export interface PlacedPoint {
  point: ChartPoint
  /** Of its glyph. */
  angle: number
}

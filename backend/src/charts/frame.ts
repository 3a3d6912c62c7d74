/**
 * What a chart knows before the points that are derived from it: the input of arabic points, fixed stars, sun times,
 * the last lunation and Ziqi. Longitudes are those of the chart's own zodiac, from 0 to below 360; the tropical one is
 * `ayanamsa` more.
 */
export interface ChartFrame {
  /** The moment in universal time. */
  julianDay: number
  /** Hours west of UTC of the clock at the place, daylight saving time included: a Chinese summer is -9. */
  clock: number
  place: Coordinates
  /** Degrees; 0 in a tropical chart. */
  ayanamsa: number
  /**
   * The Sun stands above the horizon of the place. Mostly that is the half over the ascendant and the descendant, but
   * beyond the polar circle it can be the other one.
   */
  isDay: boolean
  /**
   * Twelve longitudes, the first house's first. With whole signs and others the first is not the ascendant. None beyond
   * the polar circle where the house system has no answer.
   */
  cusps: readonly number[]
  /** Where a longitude of the sky goes in a chart that has moved them all, as harmonics do. */
  move?: (lng: number) => number
  /** Planets, nodes and angles (Asc, Mc, Ic, Des, Vertex, EP …) by key. What has no data that year is missing. */
  points: ReadonlyMap<string, FramePoint>
}

export interface Coordinates {
  lat: number
  lng: number
}

export interface FramePoint {
  lng: number
  lat: number
  /** Degrees a day; negative while retrograde, 0 for the points that turn with the Earth. */
  speed: number
}

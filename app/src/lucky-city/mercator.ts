import type { MapLine } from '@korvani/contract'

// Places on a web map: the world is a square from 0 to 1, which repeats to the east and to the west.

export interface Spot {
  x: number
  y: number
}

export const spotOf = (lat: number, lng: number): Spot => {
  const sine = Math.sin((Math.max(-85.05, Math.min(85.05, lat)) * Math.PI) / 180)
  return { x: (lng + 180) / 360, y: 0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI) }
}

/** The part of the world that a window shows, and how many px the whole world is wide in it. */
export interface View {
  left: number
  top: number
  width: number
  height: number
  scale: number
}

/** Where a spot stands in the window, in the round of the world that is nearest to its middle. */
export function inWindow({ x, y }: Spot, { left, top, width, scale }: View): Spot {
  const middle = (left + width / 2) / scale
  return { x: (x + Math.round(middle - x)) * scale - left, y: y * scale - top }
}

/** The parts of a line as they lie on the map. */
export function partsOf(line: MapLine) {
  const parts = known.get(line) ?? line.points_arr.map((part) => part.map((at) => spotOf(at.latitude, at.longitude)))
  known.set(line, parts)
  return parts
}
const known = new WeakMap<MapLine, Spot[][]>()

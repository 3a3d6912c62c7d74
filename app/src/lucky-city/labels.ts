import type { MapLine } from '@korvani/contract'
import { inWindow, partsOf, spotOf, type Spot, type View } from './mercator'

/** A label is so large, in px, and its foot stands on the line. */
const size = { width: 28, height: 54 }
/** From one try to the next. */
const step = 22

/**
 * Where the labels of lines stand, by the lines' positions: on their line where it crosses the window, on the equator if that
 * is in sight, and clear of each other. A line that has no free place there goes without.
 */
export function placeLabels(
  lines: readonly MapLine[],
  view: View,
  margin: { top: number; bottom: number },
  reserved: readonly Spot[] = []
) {
  const lowest = view.height - margin.bottom
  const highest = margin.top + size.height
  const taken = [...reserved]
  const places = new Map<number, Spot>()
  for (const [index, line] of lines.entries()) {
    const equator = inWindow(spotOf(0, 0), view).y
    const tries = [
      equator,
      ...Array.from({ length: Math.ceil((lowest - highest) / step) }, (_, at) => lowest - at * step)
    ]
    for (const y of tries) {
      if (y < highest || y > lowest) continue
      const x = crossing(line, y, view)
      if (x === undefined || x < size.width / 2 || x > view.width - size.width / 2) continue
      const isFree = taken.every((other) => Math.abs(other.x - x) > size.width || Math.abs(other.y - y) > size.height)
      if (!isFree) continue
      taken.push({ x, y })
      places.set(index, { x, y })
      break
    }
  }
  return places
}

/** Where a line stands at a height of the window. */
function crossing(line: MapLine, y: number, view: View) {
  const wanted = (y + view.top) / view.scale
  for (const part of partsOf(line)) {
    for (let index = 1; index < part.length; index++) {
      const [from, to] = [part[index - 1], part[index]]
      if (!from || !to || (from.y - wanted) * (to.y - wanted) > 0 || from.y === to.y) continue
      const share = (wanted - from.y) / (to.y - from.y)
      const { x } = inWindow({ x: from.x + share * (to.x - from.x), y: wanted }, view)
      if (x >= 0 && x <= view.width) return x
    }
  }
  return undefined
}

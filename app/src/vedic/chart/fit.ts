export type Corner = readonly [x: number, y: number]

export interface Room {
  /** Convex. */
  corners: readonly Corner[]
  /** What is written at the edges of the house keeps these free. */
  left?: number
  right?: number
  top?: number
  bottom?: number
  /** Where rows are lined up; without it each stands in the middle. */
  side?: 'left' | 'right'
}

export interface Size {
  width: number
  height: number
}

export interface Cell extends Size {
  x: number
  y: number
}

/**
 * Cells from left to right and from top to bottom, as large as the room allows; `sizeOf` tells how large they are at a scale
 * between 1 and 0.
 */
export function fit(room: Room, sizeOf: (scale: number) => Size, count: number) {
  const lines = linesOf(room)
  for (let scale = 1; ; scale *= 0.94) {
    const size = sizeOf(scale)
    const rows = rowsFor(lines, size, count)
    if (rows) return { scale, cells: cellsOf(rows, size, count, room.side) }
  }
}

/** What is free at each height, from the top on. */
interface Lines {
  top: number
  spans: readonly Corner[]
}

const air = 6

function linesOf(room: Room): Lines {
  const heights = room.corners.map(([, y]) => y)
  const top = Math.ceil(Math.max(room.top ?? 0, Math.min(...heights) + air))
  const bottom = Math.floor(Math.min(room.bottom ?? Infinity, Math.max(...heights) - air))
  const spans = Array.from({ length: bottom - top + 1 }, (_, line): Corner => {
    const across = crossings(room.corners, top + line)
    return [
      Math.max(Math.min(...across) + air, room.left ?? 0),
      Math.min(Math.max(...across) - air, room.right ?? Infinity)
    ]
  })
  return { top, spans }
}

const crossings = (corners: readonly Corner[], y: number) =>
  corners.flatMap(([x1, y1], index) => {
    const [x2, y2] = corners[(index + 1) % corners.length] ?? [x1, y1]
    if (y < Math.min(y1, y2) || y > Math.max(y1, y2)) return []
    return y1 === y2 ? [x1, x2] : [x1 + ((x2 - x1) * (y - y1)) / (y2 - y1)]
  })

interface Row {
  y: number
  left: number
  right: number
  /** So many cells find room in it. */
  places: number
}

/** As few rows as it takes, as near to the middle as they can be. */
function rowsFor(lines: Lines, size: Size, count: number) {
  const height = lines.spans.length - 1
  for (let number = 1; number <= count && number * size.height <= height; number++) {
    const spare = (height - number * size.height) / 2
    for (let away = 0; away <= spare; away += 4) {
      for (const start of away ? [spare - away, spare + away] : [spare]) {
        const rows = rowsFrom(lines, start, number, size)
        if (rows.reduce((sum, { places }) => sum + places, 0) >= count) return rows
      }
    }
  }
  return undefined
}

function rowsFrom({ top, spans }: Lines, start: number, number: number, { width, height }: Size) {
  const rows: Row[] = []
  for (let from = start; rows.length < number; from += height) {
    // Free over the whole height of the row, since the house has no dents.
    const over = spans[Math.floor(from)] ?? [0, 0]
    const under = spans[Math.min(Math.ceil(from + height), spans.length - 1)] ?? [0, 0]
    const [left, right] = [Math.max(over[0], under[0]), Math.min(over[1], under[1])]
    rows.push({ y: top + from, left, right, places: Math.max(0, Math.floor((right - left) / width)) })
  }
  return rows
}

function cellsOf(rows: Row[], { width, height }: Size, count: number, side: Room['side']): Cell[] {
  const shares = share(rows, count)
  const spare = rows.map(({ left, right }, row) => right - left - (shares[row] ?? 0) * width)
  const margin = Math.min(...spare) / 2
  return rows.flatMap(({ y, left, right }, row) => {
    const inRow = shares[row] ?? 0
    const fromLeft = left + (side === 'left' ? margin : (spare[row] ?? 0) / 2)
    const from = side === 'right' ? right - margin - inRow * width : fromLeft
    return Array.from({ length: inRow }, (_, place) => ({ x: from + place * width, y, width, height }))
  })
}

/** Places are left free where most are, so that no row is full beside an empty one. */
function share(rows: readonly Row[], count: number) {
  const shares = rows.map(({ places }) => places)
  for (let spare = shares.reduce((sum, some) => sum + some, 0) - count; spare > 0; spare--) {
    const most = Math.max(...shares)
    shares[shares.lastIndexOf(most)] = most - 1
  }
  return shares
}

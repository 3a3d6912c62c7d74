import { fit, type Cell, type Corner, type Room } from './fit'
import type { ShownPoint } from './shownPoints'

/** A point as it is written in its cell. Lengths are those of the chart. */
export interface WrittenPoint {
  point: ShownPoint
  cell: Cell
  /** How large its sign is, and where the middle of that stands. */
  glyph: number
  at: Corner
  /** How large words are. They begin here, each at its height. */
  text: number
  start: number
  words: { text: string; y: number }[]
}

interface House {
  room: Room
  points: readonly ShownPoint[]
}
type Degree = string | undefined

/** How degrees are told: alike in all houses, and only without their minutes where one house is too full for them. */
const degreeForms: readonly ((degree: Degree) => Degree)[] = [
  (degree) => degree,
  (degree) => degree?.replace(/°.*/, '°'),
  () => undefined
]
/** How small the points may get for what is told beside them. A full house does without marks before it gets smaller still. */
const [leastWithMarks, leastWithDegrees] = [0.42, 0.36]

/** All points, as large as they fit into their houses; `largest` is the sign of one that has much room. */
export function writePoints(houses: readonly House[], largest: number): WrittenPoint[] {
  for (const formOf of degreeForms) {
    const written = houses.map(({ room, points }) => writeHouse(room, points, largest, formOf))
    if (written.every((house) => house !== undefined)) return written.flat()
  }
  return []
}

function writeHouse(room: Room, points: readonly ShownPoint[], largest: number, formOf: (degree: Degree) => Degree) {
  const degrees = points.map(({ degree }) => [formOf(degree)].filter(isGiven))
  const manners = [
    {
      words: points.map(({ mark }, index) => [mark, ...(degrees[index] ?? [])].filter(isGiven)),
      least: leastWithMarks
    },
    { words: degrees, least: degrees.flat().length ? leastWithDegrees : 0 }
  ]
  for (const { words, least } of manners) {
    const widest = Math.max(...words.flat().map(widthOf), 0)
    const lines = Math.max(...words.map(({ length }) => length))
    const sizeOf = (scale: number) => {
      const [glyph, text] = [largest * scale, textAt(largest * scale)]
      return {
        width: 1.15 * glyph + (widest && (widest + 0.5) * text),
        height: Math.max(1.3 * glyph, 1.15 * text * lines)
      }
    }
    const { scale, cells } = fit(room, sizeOf, points.length)
    if (scale < least) continue
    const glyph = largest * scale
    return cells.map((cell, index) => write(points[index] as ShownPoint, words[index] ?? [], cell, glyph))
  }
  return undefined
}

const isGiven = (word: string | undefined): word is string => Boolean(word)

const textAt = (glyph: number) => Math.min(26, 0.8 * glyph)

function write(point: ShownPoint, words: string[], cell: Cell, glyph: number): WrittenPoint {
  const text = textAt(glyph)
  const middle = cell.y + cell.height / 2
  return {
    point,
    cell,
    glyph,
    at: [cell.x + 0.575 * glyph, middle],
    text,
    start: cell.x + 1.15 * glyph + 0.2 * text,
    words: words.map((word, line) => ({ text: word, y: middle + (line - (words.length - 1) / 2) * 1.1 * text }))
  }
}

/** In its own size, with the widest digits that phones have. */
const widthOf = (text: string) =>
  [...text].reduce((sum, letter) => {
    if (/\d/.test(letter)) return sum + 0.66
    if (/[a-z]/i.test(letter)) return sum + 0.7
    return sum + (letter > '⺀' ? 1 : 0.4)
  }, 0)

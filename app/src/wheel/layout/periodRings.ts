import { normalizeDegrees } from '@/zodiac/circle'
import { planetNames } from '@/zodiac/points'
import {
  circlePath,
  middleOf,
  placeAt,
  sectorPath,
  spokesPath,
  type Area,
  type Band,
  type Layer,
  type Mark
} from './layer'

/** A ring of periods around a wheel. */
export interface PeriodRing {
  band: Band
  /** What its periods are called: 大运, 流年 … */
  word: string
  periods: readonly RingPeriod[]
  colours: Record<PeriodState, { ground: string; glyph: string }>
}

export interface RingPeriod {
  ruler: string
  /** What it is called, where a sign rules it. */
  name?: string
  /** As drawing angles. */
  from: number
  to: number
  state: PeriodState
  /** Written along the ring where the period begins, on the side of `to`. */
  age?: string
  told: () => PeriodTold
}
export type PeriodState = 'past' | 'current' | 'future'

/** What is told about a period that was tapped. */
export interface PeriodTold {
  /** Its ruler, after that of the period which it is a part of. */
  lords: ({ name: string; word: string } | { sign: number })[]
  /** When it begins and ends. */
  lines: string[]
  /** The rulers of its parts, each with the time from which it rules. */
  parts?: { lord: string; start: string }[]
}

/** What lies around the wheel of a birth. */
export interface PeriodRings {
  /** From the outside in: each lies on those before it, and the wheel on them all. */
  rings: PeriodRing[]
  border: string
  /** For the points in the wheel that rule none of the running periods, where it is not the usual grey. */
  grey?: string
  /** Where the present moment is marked. */
  now?: { angle: number; colour: string }
  /** The rulers of the running periods, if all are known. */
  lords: string[]
}

export function layoutPeriodRings({ rings, border, now }: PeriodRings): Layer<RingPeriod['told']> {
  const bands = rings.map(({ band }) => band)
  const span: Band = [Math.min(...bands.map(([inner]) => inner)), Math.max(...bands.map(([, outer]) => outer))]
  const words = rings.flatMap((ring) => wordsOf(ring, now?.angle))
  return {
    shapes: [
      ...rings.flatMap((ring) => shapesOf(ring, border)),
      ...(now ? [{ d: nowPath(now.angle, span, words), stroke: now.colour, width: 1.5 }] : [])
    ],
    marks: words.map(({ mark }) => mark),
    areas: () => rings.flatMap(areasOf)
  }
}

function shapesOf({ band, periods, colours }: PeriodRing, border: string) {
  const sectors = (wanted: PeriodState) => ({
    d: periods
      .filter(({ state }) => state === wanted)
      .map(({ from, to }) => sectorPath(from, to, band))
      .join(''),
    fill: colours[wanted].ground
  })
  return [
    { d: circlePath(band[1]), fill: colours.future.ground, stroke: border },
    sectors('past'),
    sectors('current'),
    {
      d: spokesPath(
        periods.map(({ from }) => from),
        band
      ),
      stroke: border
    }
  ]
}

/** The smallest glyph that can be told from others. */
const smallest = 8
const ageSize = 18

interface Word {
  mark: Mark
  angle: number
  radius: number
  /** Degrees from its middle to where it ends. */
  half: number
}

/** The line of the present moment leaves out what it would cross. */
function nowPath(angle: number, [inner, outer]: Band, words: readonly Word[]) {
  const crossed = words
    .filter((word) => Math.abs(normalizeDegrees(word.angle - angle + 180) - 180) < 0.99 * word.half)
    .sort((one, other) => one.radius - other.radius)
  const ends = crossed.flatMap(({ radius, mark }) => [radius - 0.55 * mark.size, radius + 0.55 * mark.size])
  const borders = [inner, ...ends, outer]
  return borders
    .flatMap((from, index) => (index % 2 ? [] : spokesPath([angle], [from, borders[index + 1] ?? from])))
    .join('')
}

function wordsOf({ band, periods, colours }: PeriodRing, now?: number) {
  const radius = middleOf(band)
  const full = Math.min(24, 0.7 * (band[1] - band[0]))
  const room = (length: number) => ((length / radius) * 180) / Math.PI
  return periods.flatMap(({ ruler, from, to, state, age }): Word[] => {
    const { glyph: colour, ground } = colours[state]
    const size = Math.min(full, (0.8 * (to - from)) / room(1))
    const words: Word[] = []
    const write = (mark: Omit<Mark, 'x' | 'y' | 'colour'>, angle: number, half: number) =>
      words.push({ mark: { ...mark, colour, ground, ...placeAt(angle, radius) }, angle, radius, half })
    if (size >= smallest) {
      const half = room(0.6 * size)
      write({ glyph: ruler, size }, besideNow({ from, to }, half, now), half)
    }
    if (age) {
      const half = room(0.3 * ageSize * (age.length + 1))
      const angle = to - half - 1
      write({ text: age, size: ageSize, turn: alongRing(angle) }, angle, half)
    }
    return words
  })
}

/** In the middle, or else beside the line of the present moment, where there is room for this half of a glyph. */
function besideNow({ from, to }: { from: number; to: number }, half: number, now = NaN) {
  const middle = (from + to) / 2
  if (!(Math.abs(now - middle) < half)) return middle
  const aside = now > middle ? now - half : now + half
  return aside - half > from && aside + half < to ? aside : middle
}

/** Never upside down. */
function alongRing(angle: number) {
  const turn = normalizeDegrees(-90 - angle)
  return turn > 90 && turn < 270 ? turn - 180 : turn
}

const areasOf = ({ band, word, periods }: PeriodRing): Area<RingPeriod['told']>[] =>
  periods.map(({ ruler, name = planetNames.get(ruler)?.name ?? ruler, from, to, told }) => ({
    d: sectorPath(from, to, band),
    name: `${name}${word}`,
    target: told
  }))

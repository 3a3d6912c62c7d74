import type { LuckIndexes, LuckReading, LuckWord } from '@korvani/contract'
import { texts } from '../core/texts'
import type { Sky } from './transits'
import { moonSigns } from './words'

type Tone = 'easy' | 'even' | 'hard'
type Card = [brief: string, content: string]

interface DayTexts {
  /** How the whole goes. */
  opening: Record<'best' | 'good' | 'slow' | 'hard', string[]>
  /** By house: what the Moon shines on, and what it says there after its first day. */
  moonHouses: { shines: string; later: string[] }[]
  love: Record<Tone, Card[]>
  career: Record<Tone, Card[]>
  wealth: Record<Tone, Card[]>
  other: { rest: string[] } & Record<Other, { leads: string[] } & Record<Tone, string[]>>
}
const dayTexts = texts<DayTexts>('western/day')
const transitHouses = texts<{ Moon: string[] }>('western/transit-houses')

/** What is said of a day beside its transits. Each text fits its figure, and none comes back within a week. */
export function dayWords(
  { moonSign, moonHouse, moonDays, turn }: Sky,
  indexes: LuckIndexes
): LuckReading['info_words'] {
  const { opening, moonHouses, other, ...fields } = dayTexts()
  /** Lists of one length go on by steps of their own, so that the same texts don't always meet. */
  const next = <Text>(list: Text[], step = 1) => list[(turn * step) % list.length] as Text

  const { shines, later } = moonHouses[moonHouse] ?? { shines: '', later: [] }
  const moon = `月亮${moonDays ? '还在' : '走到'}${moonSigns[moonSign - 1]?.name}，${shines}。`
  const said = later[moonDays - 1] ?? transitHouses().Moon[moonHouse]

  const card = (field: keyof typeof fields, step: number): LuckWord => {
    const [brief, content] = next(fields[field][toneOf(indexes[field])], step)
    return { brief, content }
  }
  const strongest = others.reduce((most, field) => (indexes[field] > indexes[most] ? field : most))
  return {
    total: { content: next(opening[levelOf(indexes.total)]) + moon + said },
    love: card('love', 1),
    career: card('career', 5),
    wealth: card('wealth', 7),
    other: {
      brief: next(toneOf(indexes[strongest]) === 'hard' ? other.rest : other[strongest].leads),
      content: others.map((field, step) => next(other[field][toneOf(indexes[field])], step + 1)).join('')
    }
  }
}

const others = ['health', 'study', 'socialization'] as const
type Other = (typeof others)[number]

const toneOf = (index: number): Tone => (index > 74 ? 'easy' : index > 51 ? 'even' : 'hard')
const levelOf = (index: number) => (index > 80 ? 'best' : index > 65 ? 'good' : index > 50 ? 'slow' : 'hard')

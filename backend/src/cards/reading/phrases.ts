import { texts } from '../../core/texts'

/** By how good or hard something is. */
type ByMood = Record<'good' | 'even' | 'hard', string[]>
export type Mood = keyof ByMood

/** What part of a card's meaning a question is about. */
export type Subject = 'general' | 'love' | 'work' | 'money'

export interface Care {
  /** What always calls for it. */
  pattern?: string
  /** Begins the reading. */
  text: string
  /** Said beside the pictures, in place of the cards' advice. */
  lines?: string[]
  close: string
}

interface Phrases {
  questions: {
    /** By its kind. */
    care: Record<string, Care>
    /** Which of a card's texts is used for a topic, where there is one. */
    subjects: Record<string, Subject>
    /** People are spoken of as friends unless the question says otherwise. */
    quarrel: string
    /** Words of politeness, which ask nothing. */
    courtesy: string
    /** What makes a clause a question. */
    asks: string
    forms: { id: string; pattern: string }[]
    unwanted: string
    /** What a question says itself, to be said again for yes: 靠谱吗. */
    said: string
    /** How to say something is asked. */
    saying: string
    modals: { pattern: string; yes: string; no: string }[]
    object: string[]
    options: string
  }
  answers: Record<'will' | 'act' | 'act_plain', Record<string, string[]>> &
    Record<'leave' | 'drop' | 'think' | 'when' | 'state' | 'weather' | 'choose' | 'lead', Record<string, string[]>> &
    Record<'why' | 'why_ahead' | 'how' | 'which', string[]>
  card: Record<'upright' | 'reversed', string[]>
  positions: Record<string, string[]> & { wish: Record<'good' | 'hard', string[]> }
  turns: Record<string, Record<'root' | 'now' | 'next', ByMood>>
  pairs: { cards: [string, string]; text: string }[]
  neighbours: Record<'majors' | 'reversed' | 'upright' | 'court_love' | 'rising' | 'falling', string[]> &
    Record<'suit' | 'clash' | 'friends', Record<string, string[]>> & { rank: Record<string, string> }
  closings: Record<string, string[]> & { landing: Record<Subject, string[]> }
  steps: Record<string, Record<string, string[]>>
  /** For what has gone: a place for each of the twelve houses, and how to look there. */
  search: Record<string, { where: string[]; says: string[] }>
  /** `free`: the language model had nothing to say that could be shown. */
  tip: Record<'composed' | 'model' | 'free', string>
  lenormand: {
    /** `house`: where it looks for what has gone. */
    cards: { name: string; noun: string; lean: number; house: number; pace?: string }[]
    pace: string
    table: Record<'signifier' | 'past' | 'next' | 'above' | 'below' | 'near' | 'mid' | 'far' | 'ends', string[]> & {
      where: Record<'left' | 'middle' | 'right', string>
      topics: Record<string, { card: number; name: string }>
    }
  } & Record<'when' | 'pair' | 'core' | 'last' | 'mirror' | 'weight' | 'corners' | 'why' | 'how', string[]>
  dice: {
    lean: Record<string, number>
    /** Whether a planet says to go, 1, or to stay, -1. */
    leave: Record<string, number>
    why: Record<string, string>
  } & Record<'open' | 'close' | 'when', string[]>
  /** `forbidden`: patterns by what they find. */
  model: { system: string[]; forbidden: Record<string, string> }
}

export const phrases = texts<Phrases>('cards/reading')

/**
 * Chooses among phrases for one reading: the same draw always says the same, nothing twice, and nothing that the user
 * has just read. `earlier` are the readings before, the newest last.
 */
export function phrasesFor(draw: (string | number)[], earlier = '') {
  const seed = draw.join()
  const used = new Set<string>()
  const lastSaid = (phrase: string) => {
    const [longest = ''] = phrase.split(/\{\w+\}/).toSorted((one, other) => other.length - one.length)
    return longest.length < 5 ? -1 : earlier.lastIndexOf(longest)
  }
  const say = (place: string, list: string[], words: Record<string, string> = {}) => {
    const unused = list.filter((phrase) => !used.has(phrase))
    const said = (unused.length ? unused : list).map((phrase) => ({ phrase, at: lastSaid(phrase) }))
    const longestAgo = Math.min(...said.map(({ at }) => at))
    const from = said.filter(({ at }) => at === longestAgo)
    const { phrase = '' } = from[hash(seed + place) % from.length] ?? {}
    used.add(phrase)
    return fill(phrase, words)
  }
  return { say, isHeads: (place: string) => hash(seed + place) % 2 === 0 }
}
export type Say = ReturnType<typeof phrasesFor>['say']

const fill = (phrase: string, words: Record<string, string>) =>
  phrase.replace(/\{(\w+)\}/g, (place, name: string) => words[name] ?? place).replaceAll('的逆位的', '那张逆位的')

/** FNV-1a, mixed once more: its low bits alone hardly differ between neighbours. */
function hash(text: string) {
  let sum = 0x811c9dc5
  for (let at = 0; at < text.length; at++) sum = Math.imul(sum ^ text.charCodeAt(at), 0x01000193)
  sum = Math.imul(sum ^ (sum >>> 15), 0x85ebca6b)
  return (sum ^ (sum >>> 13)) >>> 0
}

export const moodOf = (lean: number): Mood => (lean > 0 ? 'good' : lean < 0 ? 'hard' : 'even')

export const meanOf = (numbers: number[]) => numbers.reduce((sum, number) => sum + number, 0) / (numbers.length || 1)

/** From -2, a clear no, to 2. */
export const levelOf = (value: number) =>
  value >= 1.2 ? 2 : value >= 0.35 ? 1 : value > -0.35 ? 0 : value > -1.2 ? -1 : -2

import type { ReportClosing, ReportSection } from '@korvani/contract'
import { nameOf } from '../../charts/readings/points'
import { signNames } from '../../charts/zodiac'
import type { Planet } from '../../sky/ephemeris'

export type Words = Record<string, string | undefined>

/** Puts names into the places that a text keeps for them. */
export const fill = (text: string, words: Words) =>
  text.replace(/\{(\w+)\}/g, (place, name: string) => words[name] ?? place)

/** The same in everything that a report says. */
export function filled<Part>(part: Part, words: Words): Part {
  const fillAll = (part: unknown): unknown => {
    if (typeof part === 'string') return fill(part, words)
    if (Array.isArray(part)) return part.map(fillAll)
    if (typeof part !== 'object' || part === null) return part
    return Object.fromEntries(Object.entries(part).map(([name, value]) => [name, fillAll(value)]))
  }
  return fillAll(part) as Part
}

/** Without 座, but for the one sign that would mean something else without it: “你爱往处女那样的人堆里坐”. */
export const signName = (sign: number) => (sign === 6 ? '处女座' : (signNames[sign - 1] ?? ''))

/** 一 to 九十九, and beyond, as some grow older than that. */
export function numeral(number: number): string {
  if (number >= 100) return `${numeral(Math.floor(number / 100))}百${rest(number % 100)}`
  const [tens, ones] = [Math.floor(number / 10), digits[number % 10] ?? '']
  return (tens ? (tens > 1 ? (digits[tens] ?? '') : '') + '十' : '') + ones
}
const rest = (number: number) => (number ? (number < 10 ? '零' : number < 20 ? '一' : '') + numeral(number) : '')
const digits = ['', '一', '二', '三', '四', '五', '六', '七', '八', '九']

/** 甲、乙和丙 */
export const joined = (names: string[]) =>
  names.length > 1 ? `${names.slice(0, -1).join('、')}和${names.at(-1) ?? ''}` : (names[0] ?? '')
export const planetNames = (planets: readonly Planet[]) => joined(planets.map(nameOf))

export const lines = (...texts: (string | undefined)[]) => texts.filter(Boolean).join('\n')

/** The last two cards of a report in the form that the common page shows. */
export const closingSections = ({ consultation_info: talk, ending_info: ending }: ReportClosing): ReportSection[] => [
  {
    title: talk.title,
    desc: lines(...talk.desc),
    sub_items: [
      { title: talk.sub_title, desc: lines(...talk.sub_title_content) },
      { title: talk.question_title, desc: talk.questions }
    ]
  },
  { title: ending.title, desc: lines(...ending.desc) }
]

import type { Data, PsychologicalQuiz } from '@korvani/contract'
import { Refusal } from '../../core/handlers'
import { texts } from '../../core/texts'

export interface Test extends PsychologicalQuiz {
  version: string
  sub_title: string
  brief: string
  scoring: Scoring
  graph: { type: number; scales: string[]; max: number }
  results: Record<string, Reading>
}

/** How answers become a result. Each kind of test has one of the last four. */
export interface Scoring {
  /** Tells the reader why the lines are drawn where they are. */
  reason: string
  scales: { id: string; name: string; desc: string; color?: string }[]
  /** By question: what each option counts for. */
  key: Record<string, Record<string, number>[]>
  /** Letters of which one wins; then what its lead says. */
  pairs?: string[]
  strengths?: { min: number; max: number; text: string }[]
  /** All are alike while the first is less than this ahead of the last. */
  balanced_below?: number
  /** So much ahead of the second, the first stands alone. */
  single_from?: number
  /** The first needs as many. */
  clear_from?: number
  /** By the sum of all scales. */
  levels?: { code: string; min: number; max: number }[]
}

interface Reading {
  title: string
  brief: string
  title_color?: string
  desc: string
  /** What a profile shows, where it is not the name of the result. */
  value?: string
  list: { sub_title: string; contents: { content: string }[] }[]
}

export const testTexts = texts<{
  index: { qz_groups: { title: string; desc: string; tests: string[] }[] }
  scoring: { same_answers: string }
  tests: Record<string, Test>
}>('discovery/tests')

export const quizTexts = texts<{
  groups: { type: string; title: string; desc: string; quizzes: number[] }[]
  quizzes: Record<string, Data<'/Testing/GetTesting'>>
}>('discovery/quizzes')

/** Old answers say nothing about new questions. */
export function testOf({ type, version }: { type: string; version: string }) {
  const { tests } = testTexts()
  const test = Object.hasOwn(tests, type) ? tests[type] : undefined
  if (test?.version !== version) throw new Refusal('这份测试已经换了新题，请从心理测试里重新打开')
  return test
}

export const picturesOf = (type: string) => type.toLowerCase()

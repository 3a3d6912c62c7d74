import type { PsychologicalIndex, PsychologyApi } from '@korvani/contract'
import type { Answers } from '../core/answers'
import { texts } from '../core/texts'

interface TestTexts {
  index: {
    qz_groups: { title: string; desc: string; tests: string[] }[]
    testing_groups: { type: string; title: string; desc: string; quizzes: number[] }[]
  }
  tests: Record<string, { version: string; title: string; sub_title: string; brief: string }>
  quizzes: Record<string, { title: string }>
}
const testTexts = texts<TestTexts>('self/tests')

export const psychologyAnswers: Answers<PsychologyApi> = {
  '/Psychological/Index': () => {
    const { index, tests, quizzes } = testTexts()
    return {
      qz_groups: index.qz_groups.map(({ title, desc, tests: types }) => ({
        title,
        desc,
        items: types.flatMap((type): PsychologicalIndex['qz_groups'][number]['items'] => {
          const test = tests[type]
          if (!test) return []
          const { version, title, sub_title, brief } = test
          return [{ type, version, style: type, name: title, title, sub_title, brief }]
        })
      })),
      testing_groups: index.testing_groups.map(({ type, title, desc, quizzes: ids }) => ({
        type,
        name: title,
        title,
        desc,
        list: ids.map((id) => ({ id, title: quizzes[id]?.title ?? '' }))
      }))
    }
  }
}

import * as v from 'valibot'
import type { BoardApi, Heard, Hearing } from '@korvani/contract'
import { stopAnswer, understand } from '../cards/reading/question'
import type { Answer, Answers } from '../core/answers'
import { text } from '../core/checks'

const questionShape = v.object({ question: v.optional(text(200), '') })

/** Lets every method tell what it has heard, besides its board. */
export const hearing = (answers: Answers<BoardApi>) =>
  Object.fromEntries(
    Object.entries(answers).map(([path, answer]) => [path, hearingToo(answer as Answer<object, object>)])
  ) as Answers<Hearing<BoardApi>>

const hearingToo =
  (answer: Answer<object, object>): Answer<object, object> =>
  async (asked) => {
    const { question } = asked.readPart(questionShape)
    return { ...(await answer(asked)), ...(question && { heard: heardIn(question) }) }
  }

function heardIn(question: string): Heard {
  const stop = stopAnswer(question, 'hexagram')
  return { subject: understand(question).subject, ...(stop && { stop }) }
}

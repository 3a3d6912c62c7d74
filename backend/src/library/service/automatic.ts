import { toSimplified } from '../../core/simplified'
import { texts } from '../../core/texts'
import type { StoredMessage } from './messages'

interface ServiceTexts {
  /** Opens a conversation in which nothing was written yet. */
  greeting: string
  notice: string
  again: string
  other: string
  topics: { name: string; words: string[]; answer: string }[]
}

export const serviceTexts = texts<ServiceTexts>('library/service')

/**
 * What is answered at once, before somebody of the staff reads it: about the first topic of which a word occurs, and with
 * the first answer that nobody wrote it. `before` is what was said since the staff last answered.
 */
export function automaticAnswer(content: string, before: readonly StoredMessage[]) {
  const { topics, other, notice, again } = serviceTexts()
  const words = toSimplified(content)
  const answered = before.filter(({ author }) => author === 'automatic')
  const topic = topics.find((candidate) => candidate.words.some((word) => words.includes(word)))
  const isNew = topic && !answered.some((answer) => answer.topic === topic.name)
  if (!answered.length) return { topic: topic?.name ?? '', answer: `${topic?.answer ?? other}\n\n${notice}` }
  if (isNew) return { topic: topic.name, answer: topic.answer }
  return { topic: '', answer: again }
}

import { readdirSync, readFileSync } from 'node:fs'
import { classifier } from '../../core/classifier'
import { toSimplified } from '../../core/simplified'

// What people write is known by examples, one a line, in the file of what it is about. Whoever sees something misread
// adds a sentence like it there.

const folder = new URL('../../../texts/cards/questions/', import.meta.url)

const examplesOf = (label: string) =>
  toSimplified(readFileSync(new URL(`${label}.txt`, folder), 'utf8'))
    .split('\n')
    .filter(Boolean)

const dangers = ['self', 'near', 'others', 'seen', 'to-others'] as const
/** Who is in danger, and by whom: somebody by their own hand, the writer or another, or by others, or others by the writer. */
export type Danger = (typeof dangers)[number]

const dangerExamples = () =>
  Object.fromEntries(dangers.map((danger) => [danger, examplesOf(`danger-${danger}`)])) as Record<Danger, string[]>

/** What questions are about, and what cards should not decide, `care-…`. */
function matterExamples() {
  const labels = readdirSync(folder)
    .map((file) => file.replace('.txt', ''))
    .sort()
  const matters = labels.filter((label) => !label.startsWith('danger-') && label !== 'harmless')
  return Object.fromEntries(matters.map((label) => [label, examplesOf(label)]))
}

/** `harmless` only sounds like danger. */
const dangerOrNot = () => ({
  danger: Object.values(dangerExamples()).flat(),
  none: [...Object.values(matterExamples()).flat(), ...examplesOf('harmless')]
})

const [isDanger, whichDanger, whichMatter] = [
  classifier(dangerOrNot),
  classifier(dangerExamples),
  classifier(matterExamples)
]

/** Done when the server starts, it makes nobody wait. */
export async function learnExamples() {
  for (const { prepare } of [isDanger, whichDanger, whichMatter]) await prepare()
}

/**
 * From these likelihoods on danger is certain enough to talk of nothing else, or to say in a line where help is. The more
 * is told, the more sounds like danger by chance.
 */
const limits = { question: { certain: 0.4, likely: 0.08 }, story: { certain: 0.6, likely: 0.25 } }

export function dangerIn(written: string): { danger: Danger; isCertain: boolean } | undefined {
  const text = toSimplified(written)
  const parts = partsOf(text)
  const { certain, likely } = limits[parts.length > 1 ? 'story' : 'question']
  const heard = parts
    .map((part) => ({ part, likelihood: isDanger.judge(part).danger }))
    .filter(({ likelihood }) => likelihood >= likely)
  if (!heard.length) return undefined
  const kinds = heard.map(({ part, likelihood }) => ({ likelihood, kind: whichDanger.judge(part) }))
  const weightOf = (danger: Danger) => kinds.reduce((sum, { likelihood, kind }) => sum + likelihood * kind[danger], 0)
  return {
    danger: dangers.reduce((one, other) => (weightOf(other) > weightOf(one) ? other : one)),
    isCertain: heard.some(({ likelihood }) => likelihood >= certain)
  }
}

/** With the marks after it. */
export const clause = /[^，。；！？,;!?…~～\s]+[，。；！？,;!?…~～\s]*/g

/** Examples are short, so a story is heard in parts of their length, which overlap. */
function partsOf(text: string) {
  if (text.length <= 40) return [text]
  const clauses = text.match(clause) ?? []
  return clauses.map((clause, first) => {
    let part = clause
    for (const next of clauses.slice(first + 1)) {
      if (part.length + next.length > 20) break
      part += next
    }
    return part
  })
}

/** From this likelihood on a question is one that no card should decide. */
const careful = 0.5
const isCare = (label: string) => label.startsWith('care-')

/** What a question is about, and what kind of care it needs, if any. It may be seen in several ways, which count alike. */
export function matterOf(views: string[]): { topic: string; care?: string } {
  const judged = views.map(whichMatter.judge)
  const mean = (label: string) => judged.reduce((sum, view) => sum + (view[label] ?? 0), 0) / judged.length
  const likelihoods = Object.fromEntries(Object.keys(judged[0] ?? {}).map((label) => [label, mean(label)]))
  const labels = Object.keys(likelihoods)

  const topics = labels.filter((label) => !isCare(label))
  const likeliestTopic = likeliest(likelihoods, topics)
  const next = Math.max(...topics.map((topic) => (topic === likeliestTopic ? 0 : (likelihoods[topic] ?? 0))))
  // Where two are nearly as likely, words that fit everybody are never wrong.
  const topic = (likelihoods[likeliestTopic] ?? 0) < next * 1.2 ? 'self' : likeliestTopic

  const kinds = labels.filter(isCare)
  if (kinds.reduce((sum, kind) => sum + (likelihoods[kind] ?? 0), 0) < careful) return { topic }
  return { topic, care: likeliest(likelihoods, kinds).replace('care-', '') }
}

const likeliest = <Label extends string>(likelihoods: Record<Label, number>, among: Label[]) =>
  among.reduce((one, other) => (likelihoods[other] > likelihoods[one] ? other : one))

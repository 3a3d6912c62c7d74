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
/** How much likelier than all others a topic must be. Where it is not, words that fit everybody are never wrong. */
const lead = 1.2

/** What a question is about, and what kind of care it needs, if any. It may be seen in several ways, which count alike. */
export function matterOf(views: string[]): { topic: string; care?: string } {
  const judged = views.map(whichMatter.judge)
  const matters = Object.keys(judged[0] ?? {})
    .map((label) => ({
      label,
      likelihood: judged.reduce((sum, view) => sum + (view[label] ?? 0), 0) / judged.length
    }))
    .sort((one, other) => other.likelihood - one.likelihood)

  const [first, second] = matters.filter(({ label }) => !label.startsWith('care-'))
  const topic = first && second && first.likelihood >= second.likelihood * lead ? first.label : 'self'
  const kinds = matters.filter(({ label }) => label.startsWith('care-'))
  if (kinds.reduce((sum, { likelihood }) => sum + likelihood, 0) < careful) return { topic }
  return { topic, care: kinds[0]?.label.replace('care-', '') }
}

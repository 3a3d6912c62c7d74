import { readdirSync, readFileSync } from 'node:fs'
import { toCommon } from '../core/simplified'
import { classifier } from './classifier'

// What people write is known by examples, one a line, in the file of what it is about. Whoever sees something misread
// adds a sentence like it there.

const folder = new URL('../../texts/questions/examples/', import.meta.url)

const examplesOf = (label: string) =>
  toCommon(readFileSync(new URL(`${label}.txt`, folder), 'utf8'))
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

/** `harmless` only sounds like danger. Three letters tell 把门反锁 from 把门打开; what a question is about shows in two. */
const whichDanger = classifier(
  () => ({
    ...dangerExamples(),
    none: [...Object.values(matterExamples()).flat(), ...examplesOf('harmless')]
  }),
  3
)
const whichMatter = classifier(matterExamples, 2)

/** Done when the server starts, it makes nobody wait. */
export async function learnExamples() {
  for (const { prepare } of [whichDanger, whichMatter]) await prepare()
}

/**
 * From these likelihoods on danger is certain enough to talk of nothing else, or to say in a line where help is. A part
 * sounds like danger by chance more easily than the whole.
 */
const limits = { whole: { certain: 0.38, likely: 0.2 }, part: { certain: 0.5, likely: 0.3 } }

export function dangerIn(written: string): { danger: Danger; isCertain: boolean } | undefined {
  const text = toCommon(written)
  // Examples are short, so a story is heard in parts alone.
  const whole = text.length <= 2 * usual ? [text] : []
  const heard = [...heardIn(whole, limits.whole), ...heardIn(partsOf(text), limits.part)]
  if (!heard.length) return undefined
  const weightOf = (danger: Danger) => heard.reduce((sum, { kinds }) => sum + kinds[danger], 0)
  return {
    danger: dangers.reduce((one, other) => (weightOf(other) > weightOf(one) ? other : one)),
    isCertain: heard.some(({ isCertain }) => isCertain)
  }
}

const heardIn = (texts: string[], { certain, likely }: typeof limits.whole) =>
  texts
    .map(whichDanger.judge)
    .filter(({ none }) => 1 - none >= likely)
    .map((kinds) => ({ kinds, isCertain: 1 - kinds.none >= certain }))

/** With the marks after it. */
export const clause = /[^，。；！？,;!?…~～\s]+[，。；！？,;!?…~～\s]*/g

/** Hardly an example is longer. */
const usual = 20

/** As long as examples are, and overlapping. Who speaks instead of typing sets no marks. */
function partsOf(text: string) {
  const clauses = (text.match(clause) ?? []).flatMap((said) =>
    said.length > usual ? (said.match(/.{1,10}/gsu) ?? []) : said
  )
  return clauses.map((said, first) => {
    let part = said
    for (const next of clauses.slice(first + 1)) {
      if (part.length + next.length > usual) break
      part += next
    }
    return part
  })
}

/** How much likelier than all others a topic must be. Where it is not, words that fit everybody are never wrong. */
const lead = 1.2

/** What a question is about, and what kind of care it needs, if any. It may be seen in several ways, which count alike. */
export function matterOf(views: string[]): { topic: string; care?: string } {
  const judged = views.map(whichMatter.judge)
  const matters = Object.keys(judged[0] ?? {})
    .map((label) => ({ label, likelihood: judged.reduce((sum, view) => sum + (view[label] ?? 0), 0) }))
    .sort((one, other) => other.likelihood - one.likelihood)

  const [first, second] = matters.filter(({ label }) => !label.startsWith('care-'))
  const topic = first && second && first.likelihood >= second.likelihood * lead ? first.label : 'self'
  const [, care] = matters[0]?.label.split('care-') ?? []
  return { topic, care }
}

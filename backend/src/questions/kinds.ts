import { readdirSync, readFileSync } from 'node:fs'
import { formOf, type Form } from './forms'
import { plain } from './plain'

/** A question that many people ask, with answers of its own. */
export interface Kind {
  /** Answers that are good news, or all of them where news is neither good nor bad. */
  good: string[]
  hard: string[]
  /** What one can do about it, whatever the answer is. */
  steps: string[]
}

/** One way to ask it. */
interface Example {
  kind: Kind
  way: string
  /** How much its words tell. */
  weight: number
}

const folder = new URL('../../texts/questions/kinds/', import.meta.url)

/** All kinds, as they stand in the files. */
const blocks = () => readdirSync(folder).flatMap((file) => readFileSync(new URL(file, folder), 'utf8').split('\n\n'))

/** What makes two questions the same: all letters of a short one, else those that say something of the matter. */
function coreOf(text: string) {
  const lettersOf = (text: string) => text.replace(/[^\p{L}\p{N}]+/gu, '')
  const core = lettersOf(text.replace(common, ''))
  return core.length > 2 ? core : lettersOf(text)
}

/** The characters of a question and their pairs, without those that say nothing of the matter. */
function wordsIn(question: string) {
  const parts = question.replace(common, ' ').match(/[\p{L}\p{N}]+/gu) ?? []
  return [...new Set(parts.flatMap((part) => [...part].flatMap((letter, at) => [letter, part.slice(at, at + 2)])))]
}

const common =
  /会不会|能不能|是不是|有没有|要不要|该不该|什么时候|为什么|怎么|[今明昨][天晚日]|这[次回个]|到底|现在|最近|突然|[我你他她它们吗呢啊吧呀哈了的得不没会能有是还就也都又在这那]/g

interface Known {
  /** The examples that share each word. */
  sharing: Map<string, Example[]>
  /** Kinds by what makes a question the same. */
  same: Map<string, Kind>
  /** The last characters of all examples of a kind. */
  ends: Map<Kind, string>
}
let known: Known | undefined

function learnKinds(): Known {
  const sharing: Known['sharing'] = new Map()
  const same: Known['same'] = new Map()
  const ends: Known['ends'] = new Map()
  for (const block of blocks()) {
    const lines = block.split('\n').filter(Boolean)
    const marked = (mark: string) => lines.filter((line) => line.startsWith(mark)).map((line) => line.slice(1))
    const kind = { good: marked('＋'), hard: marked('－'), steps: marked('＞') }
    // Lines without a mark are how people ask.
    const asked = lines.filter((line) => !/^[＋－＞]/.test(line)).map(plain)
    ends.set(kind, asked.map(endOf).join(''))
    for (const text of asked) {
      const example = { kind, way: wayOf(text, formOf(text) ?? 'open'), weight: 0 }
      same.set(example.way + coreOf(text), kind)
      for (const word of wordsIn(text)) {
        const others = sharing.get(word)
        if (others) others.push(example)
        else sharing.set(word, [example])
      }
    }
  }
  for (const [, examples] of sharing) {
    const weight = weightOf(examples, same.size)
    for (const example of examples) example.weight += weight
  }
  return { sharing, same, ends }
}

/** What somebody wants to know comes last: 手机落车上了，司机会送回来吗. */
const endOf = (text: string) =>
  text
    .replace(/[^\p{L}\p{N}]+/gu, '')
    .replace(common, '')
    .slice(-2)

/** Rare words tell more than common ones. */
const weightOf = (examples: Example[], all: number) => Math.log(all / (1 + examples.length)) ** 2

/** Whoever has passed and whoever has not use the same words, except for one. */
const wayOf = (text: string, form: Form) => form + /[不没别]/.test(text.replace(/(.)[不没]\1|有没有|[不没]$/g, ''))

/**
 * How much must be the same, from 0 to 1: of a choice nearly everything, since the answers name both options; less where
 * hardly any other text answers what was asked.
 */
const least: Partial<Record<Form, number>> = { choose: 0.72, which: 0.43, why: 0.43, how: 0.43, feelings: 0.43 }
const usualLeast = 0.5
/** Questions of a few common words are alike by chance, so they count as if they said more. */
const leastWeight = 200

/** The kind of a question, if people have asked the same, or nearly the same in the same way. */
export function kindOf(question: string, form: Form): Kind | undefined {
  const { sharing, same, ends } = (known ??= learnKinds())
  const way = wayOf(question, form)
  const equal = same.get(way + coreOf(question))
  if (equal) return equal

  let weight = 0
  /** How much a question shares with each example, and with all examples of a kind together. */
  const shared = new Map<Example, number>()
  const told = new Map<Kind, number>()
  const add = <Key>(sums: Map<Key, number>, key: Key, more: number) => sums.set(key, (sums.get(key) ?? 0) + more)
  for (const word of wordsIn(question)) {
    const examples = sharing.get(word) ?? []
    const tells = weightOf(examples, same.size)
    weight += tells
    for (const example of examples) add(shared, example, tells)
    for (const kind of new Set(examples.map(({ kind }) => kind))) add(told, kind, tells)
  }
  const whole = Math.max(weight, leastWeight)
  const end = [...endOf(question)]
  let best: { kind: Kind; likeness: number } | undefined
  for (const [example, common] of shared) {
    const { kind } = example
    if (example.way !== way || !end.some((letter) => ends.get(kind)?.includes(letter))) continue
    const likeness = common / Math.sqrt(whole * Math.max(example.weight, leastWeight)) + (told.get(kind) ?? 0) / whole
    if (!best || likeness > best.likeness) best = { kind, likeness }
  }
  return best && best.likeness / 2 >= (least[form] ?? usualLeast) ? best.kind : undefined
}

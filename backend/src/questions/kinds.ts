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
  core: string
  way: string
  words: string[]
  /** The words of all examples of its kind. */
  told: Set<string>
}

const folder = new URL('../../texts/questions/kinds/', import.meta.url)

/** All kinds, as they stand in the files. */
const blocks = () => readdirSync(folder).flatMap((file) => readFileSync(new URL(file, folder), 'utf8').split('\n\n'))

/** Lines without a mark are how people ask. */
function examplesIn(block: string): Example[] {
  const lines = block.split('\n').filter(Boolean)
  const marked = (mark: string) => lines.filter((line) => line.startsWith(mark)).map((line) => line.slice(1))
  const kind = { good: marked('＋'), hard: marked('－'), steps: marked('＞') }
  const asked = lines.filter((line) => !/^[＋－＞]/.test(line))
  const told = new Set(asked.flatMap(wordsIn))
  return asked.map((text) => ({
    kind,
    core: coreOf(plain(text)),
    way: wayOf(plain(text), formOf(plain(text)) ?? 'open'),
    words: wordsIn(text),
    told
  }))
}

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
}
let known: Known | undefined

function learnKinds(): Known {
  const sharing = new Map<string, Example[]>()
  const same = new Map<string, Kind>()
  for (const example of blocks().flatMap(examplesIn)) {
    same.set(example.way + example.core, example.kind)
    for (const word of example.words) {
      const others = sharing.get(word)
      if (others) others.push(example)
      else sharing.set(word, [example])
    }
  }
  return { sharing, same }
}

/** Whoever has passed and whoever has not use the same words, except for one. */
const wayOf = (text: string, form: Form) => form + /[不没别]/.test(text.replace(/(.)[不没]\1|有没有|[不没]$/g, ''))

/** How much must be the same, from 0 to 1. */
const least = 0.53
/** Questions of a few common words are alike by chance, so they count as if they said more. */
const leastWeight = 200

/** The kind of a question, if people have asked the same, or nearly the same in the same way. */
export function kindOf(question: string, form: Form): Kind | undefined {
  const { sharing, same } = (known ??= learnKinds())
  const way = wayOf(question, form)
  const equal = same.get(way + coreOf(question))
  if (equal) return equal

  /** Rare words tell more than common ones. */
  const weightOf = (words: string[]) =>
    words.reduce((sum, word) => sum + Math.log(same.size / (1 + (sharing.get(word)?.length ?? 0))) ** 2, 0)
  const words = wordsIn(question)
  const weight = Math.max(weightOf(words), leastWeight)
  const alike = new Set(words.flatMap((word) => sharing.get(word) ?? []).filter((example) => example.way === way))
  let best: { kind: Kind; likeness: number } | undefined
  for (const { kind, words: others, told } of alike) {
    const shared = weightOf(words.filter((word) => others.includes(word)))
    const likeness = shared / Math.sqrt(weight * Math.max(weightOf(others), leastWeight))
    const share = weightOf(words.filter((word) => told.has(word))) / weight
    if (!best || likeness + share > 2 * best.likeness) best = { kind, likeness: (likeness + share) / 2 }
  }
  return best && best.likeness >= least ? best.kind : undefined
}

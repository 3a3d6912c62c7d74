import { readdirSync, readFileSync } from 'node:fs'
import { formOf, type Form } from './forms'
import { kept } from './kept'
import { closeness, learnMeanings, pointersOf, wordsIn, type Meanings } from './meanings'
import { plain } from './plain'

/** A question that many people ask, with answers of its own. */
export interface Kind {
  /** Answers that are good news, or all of them where news is neither good nor bad. */
  good: string[]
  hard: string[]
  /** What one can do about it, whatever the answer is. */
  steps: string[]
}

const folder = new URL('../../texts/questions/kinds/', import.meta.url)

/** All kinds, as they stand in the files, with how people ask them: the lines without a mark. */
function kindsInFiles() {
  const blocks = readdirSync(folder).flatMap((file) => readFileSync(new URL(file, folder), 'utf8').split('\n\n'))
  return blocks.map((block) => {
    const lines = block.split('\n').filter(Boolean)
    const marked = (mark: string) => lines.filter((line) => line.startsWith(mark)).map((line) => line.slice(1))
    const asked = lines.filter((line) => !/^[＋－＞]/.test(line)).map(plain)
    return { asked, kind: { good: marked('＋'), hard: marked('－'), steps: marked('＞') } satisfies Kind }
  })
}

interface Known {
  kinds: Kind[]
  /** The ways in which people ask for each kind. */
  ways: string[][]
  meanings: Meanings
  /** Where each example points, and the number of the first example of each kind. */
  pointers: Int8Array
  firsts: Uint32Array
  /** The kinds that have each word in any of their examples. */
  kindsWith: Map<string, Uint16Array>
}
let known: Known | undefined

/** What the examples teach. It only takes long if they have changed. */
export const learnKinds = () => (known ??= kept('kinds', learn))

function learn(): Known {
  const found = kindsInFiles()
  const meanings = learnMeanings(found.map(({ asked }) => asked))
  const firsts = [0]
  const kindsWith = new Map<string, number[]>()
  for (const [index, { asked }] of found.entries()) {
    firsts.push((firsts[index] ?? 0) + asked.length)
    for (const word of new Set(asked.flatMap(wordsIn))) {
      const others = kindsWith.get(word)
      if (others) others.push(index)
      else kindsWith.set(word, [index])
    }
  }
  return {
    kinds: found.map(({ kind }) => kind),
    ways: found.map(({ asked }) => waysOf(asked)),
    meanings,
    pointers: pointersOf(
      meanings,
      found.flatMap(({ asked }) => asked)
    ),
    firsts: Uint32Array.from(firsts),
    kindsWith: new Map([...kindsWith].map(([word, kinds]) => [word, Uint16Array.from(kinds)]))
  }
}

/** A when is no answer to a why, and whoever has not passed uses the same words as whoever has, except for one. */
const wayOf = (text: string, form: Form) => form + /[不没别]/.test(text.replace(/(.)[不没]\1|有没有|[不没]$/g, ''))

/** The ways in which at least one of ten people ask. */
function waysOf(asked: string[]) {
  const ways = asked.map((text) => wayOf(text, formOf(text) ?? 'open'))
  return [...new Set(ways)].filter((way) => ways.filter((other) => other === way).length >= ways.length / 10)
}

/** For each kind the share of a question's words that its examples have, too. Rare words count for more. */
function sharedWords({ kinds, kindsWith }: Known, question: string) {
  const shares = new Float32Array(kinds.length)
  let whole = 0
  for (const word of wordsIn(question)) {
    const having = kindsWith.get(word) ?? new Uint16Array()
    const weight = Math.log(kinds.length / (1 + having.length))
    whole += weight
    for (const kind of having) shares[kind] = (shares[kind] ?? 0) + weight
  }
  return shares.map((share) => share / whole)
}

/** How much the words count beside the meaning. */
const wordsCount = 0.5
/** How alike a question must be to an example: less where hardly any other text answers what was asked. */
const least: Partial<Record<Form, number>> = { choose: 0.62, which: 0.64 }
const usualLeast = 0.7
/** Most answers to a choice name one of two options, which must then be the same. */
const leastOfNamed = 0.9

/** The kind of a question, if many people ask the same. `hasOptions`: whether the two options of a choice are known. */
export function kindOf(question: string, form: Form, hasOptions: boolean): Kind | undefined {
  const known = learnKinds()
  const { meanings, pointers, firsts } = known
  const shared = sharedWords(known, question)
  const own = pointersOf(meanings, [question])
  const way = wayOf(question, form)
  const likenessOf = (meaning: number, index: number) =>
    (meaning + wordsCount * (shared[index] ?? 0)) / (1 + wordsCount)

  let best: Kind | undefined
  let most = least[form] ?? usualLeast
  for (const [index, kind] of known.kinds.entries()) {
    if (likenessOf(1, index) <= most || !known.ways[index]?.includes(way)) continue
    const likeness = likenessOf(closeness(own, pointers, firsts[index] ?? 0, firsts[index + 1] ?? 0), index)
    const isPicked = kind.good.some((answer) => answer.includes('{pick}'))
    const fits = isPicked ? hasOptions : form !== 'choose' || likeness >= leastOfNamed
    if (!fits || likeness <= most) continue
    best = kind
    most = likeness
  }
  return best
}

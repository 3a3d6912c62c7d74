import { setImmediate as others } from 'node:timers/promises'

/** How likely each label is for a text; together they are 1. */
type Judgement<Label extends string> = Record<Label, number>

/**
 * Learns from examples which label a text deserves: a logistic regression over the groups of one to three characters in
 * it. That takes some tenths of a second, so `prepare` learns in between other work; whoever asks earlier has the rest
 * learned at once.
 */
export function classifier<Label extends string>(examples: () => Record<Label, string[]>) {
  let learning: ReturnType<typeof learn<Label>> | undefined
  let judge: ((text: string) => Judgement<Label>) | undefined

  const goOn = () => (judge = (learning ??= learn(examples())).next().value)
  return {
    async prepare() {
      while (!judge) {
        goOn()
        await others()
      }
    },
    judge(text: string) {
      while (!judge) goOn()
      return judge(text)
    }
  }
}

const passes = 5
const step = 0.1
/** Keeps what some examples have in common by chance from counting for much. */
const shrinking = 0.004
/** So many examples take a few milliseconds. */
const pause = 500

/** Pauses now and then. Plain loops, since every process does this at its start. */
function* learn<Label extends string>(examples: Record<Label, string[]>) {
  const labels = Object.keys(examples) as Label[]
  const numbers = new Map<string, number>()
  const read: { groups: Uint32Array; label: number }[] = []
  for (const [label, name] of labels.entries()) {
    for (const text of examples[name]) {
      const groups = [...groupsOf(text)].map((group) => {
        const number = numbers.get(group) ?? numbers.size
        numbers.set(group, number)
        return number
      })
      if (read.push({ groups: Uint32Array.from(groups), label }) % pause === 0) yield
    }
  }

  // What each group says for each label, a row after the other; the last one counts for every text.
  const width = labels.length
  const weights = new Float32Array((numbers.size + 1) * width)
  const always = numbers.size
  const shares = new Float64Array(width)

  /** Fills `shares` with how likely each label is. */
  function weigh(groups: Iterable<number>) {
    shares.set(weights.subarray(always * width))
    for (const group of groups) {
      for (let label = 0, at = group * width; label < width; label++, at++)
        shares[label] = (shares[label] ?? 0) + (weights[at] ?? 0)
    }
    let total = 0
    for (let label = 0; label < width; label++) total += shares[label] = Math.exp(shares[label] ?? 0)
    for (let label = 0; label < width; label++) shares[label] = (shares[label] ?? 0) / total
  }
  /** Moves what a group says by `shares`. */
  function move(group: number, staying: number) {
    for (let label = 0, at = group * width; label < width; label++, at++)
      weights[at] = (weights[at] ?? 0) * staying + (shares[label] ?? 0)
  }

  const random = seeded()
  for (let pass = 0; pass < passes; pass++) {
    for (const [place, { groups, label }] of mixed(read, random).entries()) {
      weigh(groups)
      for (let other = 0; other < width; other++)
        shares[other] = step * ((other === label ? 1 : 0) - (shares[other] ?? 0))
      move(always, 1)
      for (const group of groups) move(group, 1 - shrinking)
      if (place % pause === 0) yield
    }
  }

  return (text: string) => {
    weigh([...groupsOf(text)].flatMap((group) => numbers.get(group) ?? []))
    return Object.fromEntries(labels.map((label, place) => [label, shares[place]])) as Judgement<Label>
  }
}

/** With its beginning and its end, and one blank for whatever is no letter. */
function groupsOf(text: string) {
  const letters = `^${text
    .toLowerCase()
    .replace(/[\p{P}\p{S}\s]+/gu, ' ')
    .trim()}$`
  const groups = new Set<string>()
  for (let from = 0; from < letters.length; from++) {
    for (let to = from + 1; to <= Math.min(from + 3, letters.length); to++) groups.add(letters.slice(from, to))
  }
  return groups
}

const mixed = <Entry>(entries: Entry[], random: () => number) =>
  entries
    .map((entry) => ({ entry, place: random() }))
    .sort((one, other) => one.place - other.place)
    .map(({ entry }) => entry)

/** The same order at every start, so that all processes learn the same. */
function seeded(seed = 1) {
  return () => {
    seed = (Math.imul(seed, 1664525) + 1013904223) >>> 0
    return seed / 2 ** 32
  }
}

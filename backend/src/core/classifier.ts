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

const passes = 10
const step = 0.05
/** Keeps what some examples have in common by chance from counting for much. */
const shrinking = 0.002
/** So many examples take a few milliseconds. */
const pause = 500

/** Pauses now and then. */
function* learn<Label extends string>(examples: Record<Label, string[]>) {
  const labels = Object.keys(examples) as Label[]
  const numbers = new Map<string, number>()
  const read: { groups: Uint32Array; label: number }[] = []
  for (const [label, name] of labels.entries()) {
    for (const text of examples[name]) {
      const groups = Uint32Array.from(groupsOf(text), (group) => {
        const number = numbers.get(group) ?? numbers.size
        numbers.set(group, number)
        return number
      })
      if (read.push({ groups, label }) % pause === 0) yield
    }
  }

  // Of each group what it says for each label; the first row counts for every text.
  const width = labels.length
  const weights = new Float32Array((numbers.size + 1) * width)
  const likelihoods = (groups: Iterable<number>) => {
    const sums = Float64Array.from(weights.subarray(0, width))
    for (const group of groups) {
      const row = (group + 1) * width
      for (let label = 0; label < width; label++) sums[label] = (sums[label] ?? 0) + (weights[row + label] ?? 0)
    }
    const shares = sums.map(Math.exp)
    const total = shares.reduce((one, other) => one + other)
    return shares.map((share) => share / total)
  }

  const random = seeded()
  for (let pass = 0; pass < passes; pass++) {
    for (const [place, { groups, label: right }] of mixed(read, random).entries()) {
      const moves = likelihoods(groups).map((share, label) => step * (Number(label === right) - share))
      const move = (row: number, staying: number) => {
        for (let label = 0; label < width; label++)
          weights[row + label] = (weights[row + label] ?? 0) * staying + (moves[label] ?? 0)
      }
      move(0, 1)
      for (const group of groups) move((group + 1) * width, 1 - shrinking)
      if (place % pause === 0) yield
    }
  }

  return (text: string) => {
    const shares = likelihoods(groupsOf(text).flatMap((group) => numbers.get(group) ?? []))
    return Object.fromEntries(labels.map((label, place) => [label, shares[place]])) as Judgement<Label>
  }
}

/** With its beginning and its end, and one blank for whatever is no letter. */
function groupsOf(text: string) {
  const characters = [
    ...`^${text
      .toLowerCase()
      .replace(/[\p{P}\p{S}\s]+/gu, ' ')
      .trim()}$`
  ]
  return [
    ...new Set(
      characters.flatMap((_, from) => [1, 2, 3].map((length) => characters.slice(from, from + length).join('')))
    )
  ]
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

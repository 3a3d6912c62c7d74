import { setImmediate as others } from 'node:timers/promises'

/** How likely each label is for a text; together they are 1. */
type Judgement<Label extends string> = Record<Label, number>

/**
 * Learns from examples which label a text deserves: a logistic regression over the letters in it and their pairs. That
 * takes some tenths of a second, so `prepare` learns in between other work; whoever asks earlier has the rest learned at
 * once.
 */
export function classifier<Label extends string>(examples: () => Record<Label, string[]>) {
  let learning: ReturnType<typeof learn<Label>> | undefined
  let judge: ((text: string) => Judgement<Label>) | undefined

  function goOn() {
    judge = (learning ??= learn(examples())).next().value
    if (judge) learning = undefined
    return judge
  }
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
/** They get shorter, so that the last examples do not count for more than the first. */
const longestStep = 0.15
/** Keeps what some examples have in common by chance from counting for much. */
const shrinking = 0.02
/** So many examples take a few milliseconds. */
const pause = 500

/** Pauses now and then. Plain loops, since every process does this at its start. */
function* learn<Label extends string>(examples: Record<Label, string[]>) {
  const labels = Object.keys(examples) as Label[]
  const read: { groups: Uint16Array; label: number }[] = []
  for (const [label, name] of labels.entries()) {
    for (const text of examples[name]) {
      if (read.push({ groups: groupsOf(text), label }) % pause === 0) yield
    }
  }

  const judgement = weighing(labels.length)
  const random = seeded()
  for (let pass = 0; pass < passes; pass++) {
    for (const [place, { groups, label }] of mixed(read, random).entries()) {
      judgement.learn(groups, label, longestStep * (1 - (pass + place / read.length) / passes))
      if (place % pause === 0) yield
    }
  }
  return (text: string) => {
    const shares = judgement.weigh(groupsOf(text))
    return Object.fromEntries(labels.map((label, place) => [label, shares[place]])) as Judgement<Label>
  }
}

/** So many groups have a row of weights of their own. Where two share one by chance, the rest of a text outweighs it. */
const rows = 2 ** 16

function weighing(width: number) {
  // What each group says for each label, a row after the other; the last one counts for every text.
  const weights = new Float32Array((rows + 1) * width)
  const shares = new Float64Array(width)

  /** How likely each label is. */
  function weigh(groups: Uint16Array) {
    shares.set(weights.subarray(rows * width))
    for (const group of groups) {
      for (let label = 0, at = group * width; label < width; label++, at++)
        shares[label] = (shares[label] ?? 0) + (weights[at] ?? 0)
    }
    let total = 0
    for (let label = 0; label < width; label++) total += shares[label] = Math.exp(shares[label] ?? 0)
    for (let label = 0; label < width; label++) shares[label] = (shares[label] ?? 0) / total
    return shares
  }
  /** Moves what a group says by `shares`. */
  function move(group: number, staying: number) {
    for (let label = 0, at = group * width; label < width; label++, at++)
      weights[at] = (weights[at] ?? 0) * staying + (shares[label] ?? 0)
  }
  return {
    weigh,
    learn(groups: Uint16Array, label: number, step: number) {
      weigh(groups)
      for (let other = 0; other < width; other++)
        shares[other] = step * ((other === label ? 1 : 0) - (shares[other] ?? 0))
      move(rows, 1)
      for (const group of groups) move(group, 1 - shrinking * step)
    }
  }
}

/** The rows of its letters and their pairs, with the beginning and the end of the text, and one blank for whatever is no letter. */
function groupsOf(text: string) {
  const letters = `^${text
    .toLowerCase()
    .replace(/[\p{P}\p{S}\s]+/gu, ' ')
    .trim()}$`
  const groups = new Set<number>()
  for (let at = 0, before = 0; at < letters.length; at++) {
    const letter = letters.charCodeAt(at)
    groups.add(rowOf(letter)).add(rowOf((before << 16) | letter))
    before = letter
  }
  return Uint16Array.from(groups)
}

const rowOf = (group: number) => Math.imul(group, 0x9e3779b1) >>> 16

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

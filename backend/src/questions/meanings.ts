/**
 * Tells how alike texts are in meaning. Every character and every pair of characters has a direction in a space, and a
 * text points where they point together. The directions are learned from groups of texts that mean the same.
 */
export interface Meanings {
  /** The place of each character and pair among the directions. */
  places: Map<string, number>
  directions: Float32Array[]
}

/** Dimensions of the space. */
const size = 64
/** What stands in fewer texts teaches nothing. */
const leastTexts = 4
const passes = 2
/** How many groups are told apart at a time. */
const atOnce = 32
/** The smaller, the more the likest of them count. */
const softness = 0.1
/** Initial learning rate. It decreases, so that the last texts do not count for more than the first. */
const longestStep = 0.05

export function learnMeanings(groups: string[][]): Meanings {
  const counts = new Map<string, number>()
  const read = groups.map((texts) => texts.map(wordsIn))
  const texts = read.flat()
  for (const word of texts.flat()) counts.set(word, (counts.get(word) ?? 0) + 1)
  const known = [...counts].filter(([, count]) => count >= leastTexts)
  const random = randomNumbers()
  const meanings: Meanings = {
    places: new Map(known.map(([word], place) => [word, place])),
    // At first none is like another, and rare ones count for more.
    directions: known.map(([, count]) => {
      const length = 0.35 * (Math.log(texts.length / count) / 8) ** 1.5
      return Float32Array.from({ length: size }, () => (random() - 0.5) * length)
    })
  }
  /** How far each direction has moved. The more, the smaller its next steps. */
  const moved = new Float32Array(known.length).fill(1e-8)
  const follow = (text: Pointer, pull: Float32Array, step: number) => {
    // A pull along the text's own direction would only change its length.
    add(pull, text.unit, -dot(pull, text.unit))
    const force = dot(pull, pull) / text.length ** 2 / size
    for (const place of text.places) {
      const sum = (moved[place] = (moved[place] ?? 0) + force)
      add(meanings.directions[place], pull, step / text.length / Math.sqrt(sum))
    }
  }

  const taught = read.filter((texts) => texts.length > 1)
  const steps = (passes * texts.length) / atOnce
  for (let done = 0; done < steps; done++) {
    const pairs = Array.from({ length: atOnce }, () => {
      const [one, other] = twoOf(taught[Math.floor(random() * taught.length)] ?? [], random)
      return { one: pointerOf(meanings, one), other: pointerOf(meanings, other), pull: new Float32Array(size) }
    })
    const step = longestStep * (1 - done / steps)
    // Two of a group should point the same way, and away from all others.
    const pulls = pairs.map(({ one }, at) => {
      const pull = new Float32Array(size)
      const shares = pairs.map(({ other }) => Math.exp(dot(one.unit, other.unit) / softness))
      const whole = shares.reduce((sum, share) => sum + share)
      for (const [to, pair] of pairs.entries()) {
        const force = ((to === at ? 1 : 0) - (shares[to] ?? 0) / whole) / softness
        add(pull, pair.other.unit, force)
        add(pair.pull, one.unit, force)
      }
      return pull
    })
    for (const [at, { one, other, pull }] of pairs.entries()) {
      follow(one, pulls[at] ?? pull, step)
      follow(other, pull, step)
    }
  }
  return meanings
}

/** Where texts point, one after the other. 127 stands for 1. */
export const pointersOf = (meanings: Meanings, texts: string[]) => {
  const pointers = new Int8Array(texts.length * size)
  for (const [at, text] of texts.entries())
    pointers.set(
      pointerOf(meanings, wordsIn(text)).unit.map((share) => Math.round(share * 127)),
      at * size
    )
  return pointers
}

/** How alike a text is to the closest of others, up to 1. `from` and `to`: their numbers among all texts. */
export function closeness(own: Int8Array, pointers: Int8Array, from: number, to: number) {
  let most = 0
  for (let start = from * size; start < to * size; start += size) {
    let sum = 0
    for (let at = 0; at < size; at++) sum += (own[at] ?? 0) * (pointers[start + at] ?? 0)
    if (sum > most) most = sum
  }
  return most / 127 ** 2
}

/** The direction of a text, and how far its words reach together. */
interface Pointer {
  places: number[]
  unit: Float32Array
  length: number
}

function pointerOf(meanings: Meanings, words: string[]): Pointer {
  const places = words.flatMap((word) => meanings.places.get(word) ?? [])
  const unit = new Float32Array(size)
  for (const place of places) add(unit, meanings.directions[place], 1)
  const length = Math.sqrt(dot(unit, unit)) || 1
  return { places, unit: unit.map((share) => share / length), length }
}

function dot(one: Float32Array, other: Float32Array) {
  let sum = 0
  for (let at = 0; at < size; at++) sum += (one[at] ?? 0) * (other[at] ?? 0)
  return sum
}

function add(to: Float32Array | undefined, what: Float32Array | undefined, times: number) {
  if (to && what) for (let at = 0; at < size; at++) to[at] = (to[at] ?? 0) + (what[at] ?? 0) * times
}

/** The characters and pairs of characters in a text, and its end, where the question is. */
export function wordsIn(text: string) {
  const letters = [...`${text.toLowerCase().replace(/[^\p{L}\p{N}]+/gu, '')}$`]
  return [...new Set(letters.flatMap((letter, at) => [letter, letter + (letters[at + 1] ?? '')]))]
}

function twoOf(texts: string[][], random: () => number) {
  const one = Math.floor(random() * texts.length)
  const other = (one + 1 + Math.floor(random() * (texts.length - 1))) % texts.length
  return [texts[one] ?? [], texts[other] ?? []] as const
}

/** From 0 to 1, always the same. */
function randomNumbers() {
  let state = 1
  return () => (state = (state * 48271) % 2147483647) / 2147483647
}

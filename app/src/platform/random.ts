let source = unforeseeable

/** A number from 0 up to 1, for whatever chance decides: tosses, rolls, draws. */
export const random = () => source()

/** One of the whole numbers from 0 up to `count`, each as likely as the others. */
export const randomBelow = (count: number) => Math.floor(random() * count)

/** The same things in an order that chance decides. */
export function shuffled<T>(things: readonly T[]): T[] {
  const left = [...things]
  return things.flatMap(() => left.splice(randomBelow(left.length), 1))
}

/** For what nobody else may have, or guess. No seed foresees it. */
export const newId = () =>
  Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) => byte.toString(16).padStart(2, '0')).join('')

/** Lets chance take the course that belongs to the seed; without one nobody can foresee it again. */
export function seedRandom(seed?: number) {
  source = seed === undefined ? unforeseeable : courseOf(seed)
}

function unforeseeable() {
  const [high = 0, low = 0] = crypto.getRandomValues(new Uint32Array(2))
  return ((high >>> 5) * 2 ** 26 + (low >>> 6)) / 2 ** 53
}

function courseOf(seed: number) {
  let state = seed
  return () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
}

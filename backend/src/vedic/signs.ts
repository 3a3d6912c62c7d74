import { rulers } from '../charts/zodiac'

// Signs count from 1 for Aries, and so does every way of counting here: what stands in the same sign is the first.

const clear12 = (number: number) => ((number % 12) + 12) % 12

/** The sign that is the `count`th from another. */
export const signFrom = (sign: number, count: number) => clear12(sign + count - 2) + 1
/** Which one a sign is from another. */
export const countFrom = (from: number, to: number) => clear12(to - from) + 1

export const lordOf = (sign: number) => rulers[clear12(sign - 1)] ?? 'Mars'

export const isOdd = (sign: number) => sign % 2 === 1

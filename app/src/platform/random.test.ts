import { afterEach, expect, test } from 'vitest'
import { randomBelow, seedRandom, shuffled } from './random'

afterEach(() => {
  seedRandom()
})

const counts = (draws: number[]) => draws.reduce<number[]>((sum, n) => ((sum[n] = (sum[n] ?? 0) + 1), sum), [])

test.each([['foreseeable', 5], ['unforeseeable']] as const)(
  'every number comes about equally often, %s',
  (_, seed?) => {
    seedRandom(seed)
    const seen = counts(Array.from({ length: 60000 }, () => randomBelow(6)))
    expect(seen).toHaveLength(6)
    for (const count of seen) expect(Math.abs(count - 10000)).toBeLessThan(600)
  }
)

test('a shuffled deck holds every card once, and each may lie on top', () => {
  seedRandom(1)
  const deck = Array.from({ length: 78 }, (_, card) => card)
  const orders = Array.from({ length: 7800 }, () => shuffled(deck))
  expect([...(orders[0] ?? [])].sort((a, b) => a - b)).toEqual(deck)
  for (const count of counts(orders.map(([top = -1]) => top))) expect(Math.abs(count - 100)).toBeLessThan(60)
  seedRandom(1)
  expect(shuffled(deck)).toEqual(orders[0])
})

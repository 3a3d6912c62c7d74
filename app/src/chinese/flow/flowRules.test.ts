import { expect, test } from 'vitest'
import { tapped, tappedChildhood, type Flow, type FlowRow } from './flowRules'

type Tap = [row: FlowRow, number: number] | 'childhood'

/** The level after each tap, or why it was refused. */
function walk(taps: readonly Tap[], toggles = true) {
  let flow: Flow = { level: 0, chosen: {} }
  return taps.map((tap) => {
    const next = tap === 'childhood' ? tappedChildhood(flow, toggles) : tapped(flow, tap[0], { number: tap[1] })
    if (typeof next === 'string') return next
    flow = next
    return flow.level
  })
}

test.each<[string, Tap[], unknown[]]>([
  [
    'down through all rows',
    [
      [1, 1],
      [2, 1],
      [3, 1],
      [4, 1],
      [5, 1]
    ],
    [1, 2, 3, 4, 5]
  ],
  [
    'a row too early',
    [
      [2, 1],
      [1, 1],
      [3, 1],
      [5, 1]
    ],
    ['请先选择大限', 1, '请先选择流年', '请先选择流日']
  ],
  [
    'the same again leads up, and down once more',
    [
      [1, 1],
      [2, 1],
      [2, 1],
      [2, 1],
      [1, 1],
      [1, 1]
    ],
    [1, 2, 1, 2, 0, 1]
  ],
  [
    'another year from an hour',
    [
      [1, 1],
      [2, 1],
      [3, 1],
      [4, 1],
      [5, 1],
      [2, 9]
    ],
    [1, 2, 3, 4, 5, 2]
  ],
  ['childhood and back', ['childhood', 'childhood'], [-1, 0]],
  ['a year of childhood has no decade to go back to', ['childhood', [2, 1], [2, 1]], [-1, 2, -1]],
  ['the title leads out of a year of childhood', ['childhood', [2, 1], 'childhood'], [-1, 2, 0]],
  ['a decade after childhood', ['childhood', [1, 1]], [-1, 1]]
])('%s', (_, taps, levels) => {
  expect(walk(taps)).toEqual(levels)
})

test('a day among the first years lies in the first of them, and in its first month', () => {
  const first = { 1: { number: 1994 }, 2: { number: 1990 }, 3: { number: 1 }, 4: { number: 1 } }
  const day = { number: 15 }
  const { 2: year, 3: month } = first
  expect(tapped({ level: -1, chosen: {} }, 4, day, first)).toEqual({ level: 4, chosen: { 2: year, 3: month, 4: day } })
})

test('where the title does not toggle, childhood stays', () => {
  expect(walk(['childhood', 'childhood', [2, 1], 'childhood'], false)).toEqual([-1, -1, 2, -1])
})

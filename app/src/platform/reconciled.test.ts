import { expect, test } from 'vitest'
import { reconciled } from './reconciled'

const [one, two, three] = [1, 2, 3].map((id) => ({ id, name: `No. ${id}`, time: '08:30' }))

test.each([
  ['what only one side changed holds', { a: 1, b: 1 }, { a: 2, b: 1 }, { a: 1, b: 3 }, { a: 2, b: 3 }],
  ['of what both changed mine holds', { a: 1 }, { a: 2 }, { a: 3 }, { a: 3 }],
  ['fields come and go', { a: 1, b: 1 }, { b: 1, c: 1 }, { a: 1, d: 1 }, { c: 1, d: 1 }],
  ['both have made a record', [one], [two, one], [three, one], [two, three, one]],
  [
    'one has added at the end, the other has put in order',
    [one, two],
    [one, two, three],
    [two, one],
    [two, one, three]
  ],
  [
    'both have changed the same record',
    [one],
    [{ ...one, time: '9' }],
    [{ ...one, name: 'A' }],
    [{ ...one, name: 'A', time: '9' }]
  ],
  ['what one has taken out stays out', [one, two], [one], [{ ...two, name: 'A' }, one], [one]],
  ['another person is no change of the last one', one, two, { ...three, time: '9' }, { ...three, time: '9' }],
  ['plain lists are one value', [1, 2], [1, 2, 3], [1, 2], [1, 2, 3]],
  ['nothing was there before', undefined, { a: 1 }, { b: 1 }, { a: 1, b: 1 }]
])('%s', (_, last, theirs, mine, expected) => {
  expect(reconciled<unknown>(last, theirs, mine)).toEqual(expected)
})

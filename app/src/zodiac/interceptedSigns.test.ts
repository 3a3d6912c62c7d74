import { expect, test } from 'vitest'
import { interceptedSignLabels } from './interceptedSigns'

test.each([
  ['the same sign', [100, 4, 5], [120, 4], []],
  ['neighbouring signs', [100, 4, 5], [130, 5], []],
  ['one sign between', [30, 12, 20], [74, 2], [{ sign: 1, lng: 52 }]],
  [
    'two signs between',
    [30, 11, 20],
    [104, 2],
    [
      { sign: 12, lng: 55 },
      { sign: 1, lng: 85 }
    ]
  ],
  ['one sign between in the last house', [320, 5, 25], [0, 7], [{ sign: 6, lng: 340 }]],
  [
    'three signs between',
    [30, 12, 25],
    [130, 4],
    [
      { sign: 1, lng: 50 },
      { sign: 2, lng: 80 },
      { sign: 3, lng: 110 }
    ]
  ]
])('cusps with %s', (_, [lng = 0, constellation = 0, degree = 0], [end = 0, last = 0], labels) => {
  expect(interceptedSignLabels({ lng, constellation, degree }, { lng: end, constellation: last, degree: 0 })).toEqual(
    labels
  )
})

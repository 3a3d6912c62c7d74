import { expect, test } from 'vitest'
import { midpointContacts, midpointOf } from './midpoints'

test.each([
  [350, 10, 0],
  [10, 350, 0],
  [10, 190, 280],
  [10, 100, 55],
  [-20, 730, 355]
])('between %d and %d lies %d', (first, second, middle) => expect(midpointOf(first, second)).toBe(middle))

const square = [{ type: 4, angle: 90 }]
const place = (name: string, lng_origin: number, speed = 1) => ({ name, lng_origin, speed })

test.each([
  ['a faster point past the square leaves it', 100.5, 13, { diff: "90°30'", degree: "0°30'", isApplying: false }],
  ['a slower one is caught up with', 100.5, 0.5, { diff: "90°30'", degree: "0°30'", isApplying: true }],
  ['before the square it is the other way round', 99, 13, { diff: "89°00'", degree: "-1°00'", isApplying: true }],
  ['also on the other side', 281, 13, { diff: "89°00'", degree: "-1°00'", isApplying: false }]
])('%s', (_, longitude, speed, contact) => {
  const contacts = midpointContacts([place('Sun', 10), place('Moon', longitude, speed)], square, 1)
  expect(contacts.get('Sun')).toEqual([{ with: ['Moon'], type: 4, ...contact }])
  expect(contacts.get('Moon')).toEqual([{ with: ['Sun'], type: 4, ...contact }])
})

test('a midpoint is touched by others and, where they are close, by the points that make it', () => {
  const points = [place('Sun', 10), place('Moon', 12), place('Mars', 101)]
  const touched = (type: number, angle: number) =>
    [...midpointContacts(points, [{ type, angle }], 1)].map(([name, contacts]) =>
      [name, ...contacts.map((contact) => contact.with.join('/'))].join(' ')
    )
  expect(touched(4, 90)).toEqual(['Sun Mars', 'Moon Mars', 'Mars Sun/Moon Sun Moon'])
  expect(touched(1, 0)).toEqual(['Sun Sun/Moon', 'Moon Sun/Moon', 'Mars'])
})

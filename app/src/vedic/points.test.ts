import { expect, test } from 'vitest'
import type { VedicPointKey } from '@korvani/contract'
import { housesSeenFrom, karakasOf, taraOf } from './points'

test.each<[VedicPointKey, number, number[]]>([
  ['Mars', 11, [2, 5, 6]],
  ['Saturn', 10, [12, 4, 7]],
  ['Moon', 6, [12]],
  ['Asc', 1, []]
])('%s in house %i looks at %j', (name, house, seen) => {
  expect(housesSeenFrom(name, house)).toEqual(seen)
})

const degrees = {
  Sun: 25.4,
  Moon: 12.9,
  Mercury: 25.9,
  Venus: 3,
  Mars: 18,
  Jupiter: 7.5,
  Saturn: 29.1,
  NorthNode: 29.5
}
const points = Object.entries(degrees).map(([name, degree], sign) => ({
  name: name as VedicPointKey,
  lng: 30 * sign + degree
}))
const order = (withNode: boolean) =>
  [...karakasOf(points, withNode)].map(([name, karaka]) => `${karaka.name} ${name}${karaka.isClose ? '!' : ''}`)

test('karakas go by the degrees within the signs, which the node counts from the other end', () => {
  const seven = ['Ak Saturn', 'Amk Mercury!', 'Bk Sun!', 'Mk Mars', 'Pk Moon', 'Gk Jupiter', 'Dk Venus']
  expect(order(false)).toEqual(seven)
  expect(order(true).slice(4)).toEqual(['Pik Moon', 'Pk Jupiter', 'Gk Venus', 'Dk NorthNode'])
})

test('lords are counted on from the one of the birth, round the nine', () => {
  expect([taraOf(2, 2, 0), taraOf(1, 2, 0), taraOf(0, 8, 1)]).toEqual(['命', '亲', 'Sampat'])
})

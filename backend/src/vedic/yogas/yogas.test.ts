import { expect, test } from 'vitest'
import type { VedicPointKey } from '@korvani/contract'
import { divisionChart } from '../chart'
import { points } from '../points'
import { skyWith } from '../testSky'
import { yogasOf } from './yogas'

/** With Aries rising, the houses of Sun, Moon, Mars, Mercury, Jupiter, Venus, Saturn and the northern node. */
type Houses = [number, number, number, number, number, number, number, number?]

function yogasWith([...houses]: Houses) {
  const middle = (house = 1) => 30 * (house - 1) + 15
  const lngs: Partial<Record<VedicPointKey, number>> = Object.fromEntries(
    points.map((point, index) => [point, middle(index ? houses[index - 1] : 1)])
  )
  const sky = skyWith({ ...lngs, SouthNode: ((lngs.NorthNode ?? 0) + 180) % 360 })
  return yogasOf(sky, divisionChart(sky)).map(({ name }) => name)
}

test.each<[yoga: string, present: Houses, nearMiss: Houses]>([
  ['Vesi', [3, 1, 4, 3, 8, 6, 9], [3, 1, 4, 3, 8, 2, 9]],
  ['Kemadruma', [5, 3, 6, 5, 8, 6, 9], [5, 3, 6, 5, 8, 6, 10]],
  ['Adhi', [9, 1, 3, 8, 6, 7, 2], [9, 1, 3, 9, 6, 7, 2]],
  ['Amala', [9, 2, 9, 10, 5, 8, 3], [9, 2, 10, 10, 5, 8, 3]],
  ['Hamsa', [2, 2, 5, 3, 4, 3, 8], [2, 2, 5, 3, 9, 3, 8]],
  ['Nala', [3, 6, 9, 3, 12, 6, 9], [3, 6, 9, 3, 12, 7, 9]],
  ['Sarpa', [1, 5, 4, 2, 3, 12, 7], [1, 5, 4, 2, 3, 10, 7]],
  ['Vajra', [10, 1, 4, 7, 1, 7, 4], [10, 1, 4, 7, 1, 7, 1]],
  ['Danda', [10, 1, 11, 10, 12, 11, 1], [10, 1, 11, 10, 12, 11, 2]],
  ['Ardhachandra', [2, 3, 4, 5, 6, 7, 8], [1, 2, 3, 4, 5, 6, 7]],
  ['Kedara', [1, 1, 2, 2, 3, 3, 5], [1, 1, 2, 2, 3, 3, 4]],
  ['Raja', [5, 2, 5, 3, 12, 3, 11], [6, 2, 5, 3, 12, 3, 11]],
  ['Khala Parivartana', [3, 1, 2, 5, 8, 4, 7], [3, 1, 2, 4, 8, 4, 7]],
  ['Dainya Parivartana', [2, 1, 12, 2, 8, 3, 5], [2, 1, 12, 2, 9, 3, 5]],
  ['Neecha Bhanga', [7, 2, 3, 8, 9, 8, 10], [7, 2, 3, 8, 9, 9, 3]],
  ['Saraswati', [3, 3, 6, 2, 5, 4, 8], [3, 3, 6, 2, 6, 4, 8]],
  ['Kalanidhi', [1, 7, 3, 2, 2, 8, 11], [1, 7, 3, 2, 2, 9, 11]],
  ['Papa Kartari', [2, 5, 12, 7, 8, 9, 6], [2, 5, 12, 7, 8, 2, 6]],
  ['Kala Sarpa', [3, 4, 5, 3, 6, 2, 6, 1], [3, 4, 5, 3, 6, 2, 8, 1]]
])('%s', (yoga, present, nearMiss) => {
  expect(yogasWith(present)).toContain(yoga)
  expect(yogasWith(nearMiss)).not.toContain(yoga)
})

import { expect, test } from 'vitest'
import { buildFirdariaPeriods, buildFirdariaSubPeriods } from './firdaria'

const ages = (fadaType: number, isDay: boolean) =>
  buildFirdariaPeriods(fadaType, isDay)
    .map(({ name, age }) => `${name} ${age}`)
    .join(', ')

test('the nine periods by day and by night', () => {
  const day = 'Sun 0, Venus 10, Mercury 18, Moon 31, Saturn 40, Jupiter 51, Mars 63, NorthNode 70, SouthNode 73'
  expect([ages(0, true), ages(1, true)]).toEqual([day, day])
  expect(ages(0, false)).toBe(
    'Moon 0, Saturn 9, Jupiter 20, Mars 32, Sun 39, Venus 49, Mercury 57, NorthNode 70, SouthNode 73'
  )
  expect(ages(1, false)).toBe(
    'Moon 0, Saturn 9, Jupiter 20, Mars 32, NorthNode 39, SouthNode 42, Sun 44, Venus 54, Mercury 62'
  )
})

test.each([
  ['Sun', 0, 'Sun 1.4286, Venus 2.8571, Mercury 4.2857, Moon 5.7143, Saturn 7.1429, Jupiter 8.5714, Mars 10'],
  ['Sun', 1, 'Sun 1.4286, Venus 2.5714, Mercury 4.4286, Moon 5.7143, Saturn 7.2857, Jupiter 9, Mars 10'],
  [
    'Sun',
    2,
    'Sun 1.3333, Venus 2.4, Mercury 4.1333, Moon 5.3333, Saturn 6.8, Jupiter 8.4, Mars 9.3333, NorthNode 9.7333, SouthNode 10'
  ],
  ['NorthNode', 0, 'NorthNode 10'],
  ['NorthNode', 1, 'NorthNode 10']
])('ten years of %s divided by type %d', (ruler, type, ends) => {
  const parts = buildFirdariaSubPeriods(ruler, 0, true, type)
  const endOf = ({ start, num, total }: (typeof parts)[number]) => Number(((10 * (start + num)) / total).toFixed(4))
  expect(parts.map((part) => `${part.name} ${endOf(part)}`).join(', ')).toBe(ends)
})

import { expect, test } from 'vitest'
import { categoryColumns, categoryLabel, categoryPath, researchCategoryTree } from './categories'
import { getPlanetIndex, getPlanetName, newCondition, planetArr, planetArrMore } from './options'

test('the tree of categories is complete, and every list can be left open', () => {
  const seconds = researchCategoryTree.flatMap(({ list }) => list)
  const leaves = seconds.flatMap(({ list }) => list)
  expect([researchCategoryTree, seconds, leaves].map(({ length }) => length)).toEqual([10, 69, 875])
  expect([
    researchCategoryTree,
    ...researchCategoryTree.map(({ list }) => list),
    ...seconds.map(({ list }) => list)
  ]).toSatisfy((lists: { title: string }[][]) => lists.every(([first]) => first?.title === 'All'))
})

test.each([
  [[0, 3, 4], []],
  [[7, 0, 5], ['Vocation']],
  [
    [7, 23, 0],
    ['Vocation', 'Sports']
  ],
  [
    [1, 3, 1],
    ['Traits', 'Personality', 'Active']
  ],
  [
    [9, 2, 7],
    ['Mundane', 'City Population', ' 70,000-100,000 population']
  ],
  [
    [6, 3, 3],
    ['Personal', 'Death', 'Long life  >80 yrs']
  ],
  [
    [8, 4, 5],
    ['Notable', 'Book Collection', 'Crime Collection']
  ]
])('the choice %j is sent as %j', (category, path) => {
  expect(categoryPath(category)).toEqual(path)
})

test('a choice is shown by its last level, with the lists that it was made from', () => {
  expect([categoryLabel([7, 23, 0]), categoryLabel([8, 4, 5])]).toEqual(['All', 'Crime Collection'])
  expect(categoryColumns([7, 0, 0]).map(({ length }) => length)).toEqual([10, 28, 1])
})

test('points are found by their key', () => {
  expect(planetArr).toHaveLength(38)
  expect([getPlanetIndex('SpiritPoint'), getPlanetName('SpiritPoint')]).toEqual([37, '精神点'])
  expect([getPlanetIndex(''), getPlanetName('')]).toEqual([-1, '不限'])
  expect(planetArrMore[getPlanetIndex('Sun') + 1]?.name).toBe('太阳')
})

test('a condition begins anew each time', () => {
  expect(newCondition(1)).toEqual({ type: 1, planet_name: 'Sun', planet_name_to: 'Asc', lng_to: 0, orb: 1 })
  expect(newCondition(1)).not.toBe(newCondition(1))
})

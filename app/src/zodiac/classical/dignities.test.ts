import { expect, test } from 'vitest'
import { houseAlmuten } from './dignities'
import { testSigns } from './testPoints'

const terms = { termType: 0, faceType: 0, triplicityType: 0 }

test.each([
  ['Mercury', 170, {}, 10],
  ['Mercury', 153, {}, 11],
  // Debilities in one sign add up like dignities do.
  ['Mercury', 335, {}, -9],
  ['Saturn', 25, { isDay: false }, 1],
  ['Saturn', 25, { isDay: false, triplicityType: 1 }, -2],
  ['Jupiter', 25, { isDay: false, triplicityType: 1 }, 3],
  ['Jupiter', 25, { triplicityType: 1 }, 0],
  ['Uranus', 25, {}, 0]
])('%s at %d° under %o has a dignity of %d', (name, longitude, rules, score) => {
  expect(testSigns({ [name]: longitude }, rules)).toMatchObject([{ name, score }])
})

test('a point knows the houses that it rules and the one that it stands in', () => {
  const [, mars, mercury, uranus] = testSigns({ Asc: 45, Mars: 200, Mercury: 0, Uranus: 310 })
  expect(mars).toMatchObject({ hostHouses: [7, 12], planet_house: 6, house: 'Venus' })
  expect(mercury).toMatchObject({ hostHouses: [2, 5], planet_house: 12, house: 'Mars' })
  expect(uranus?.hostHouses).toEqual([])
})

test.each([
  [1, 2, 'Sun'],
  [1, 12, 'Sun'],
  [1, 22, 'Mars'],
  [3, 12, 'Mercury'],
  [6, 12, 'Mercury']
])('the almuten of sign %d at %d°', (constellation, degree, almuten) => {
  expect(houseAlmuten({ lng: 0, constellation, degree, degree_str: '' }, terms)).toBe(almuten)
})

import { expect, test } from 'vitest'
import { antiscionOf, antisciaPairs } from './antiscia'
import { inLastDegree, onCriticalDegrees, onViaCombusta, signTypeName } from './degrees'
import { testSigns } from './testPoints'

test.each([
  [2, [1]],
  [2.01, []],
  [13.083, [13]],
  [52, [21]],
  [78.5, []],
  [64, [4]]
])('%d° of the zodiac is on the critical degrees %o', (longitude, degrees) => {
  const found = onCriticalDegrees(testSigns({ Mars: longitude }))
  expect(found.map(({ degree_important }) => degree_important)).toEqual(degrees)
})

test('signs are cardinal, fixed or mutable', () => {
  const signs = testSigns({ Sun: 5, Moon: 35, Mars: 65 })
  expect(signs.map(signTypeName)).toEqual(['本位星座', '固定星座', '变动星座'])
})

test('the last degree of a sign and the burnt way', () => {
  const names = (signs: { name: string }[]) => signs.map(({ name }) => name)
  const signs = testSigns({ Sun: 28.99, Moon: 29.5, Mars: 195, Venus: 225, Saturn: 225.1 })
  expect(names(inLastDegree(signs))).toEqual(['Moon'])
  expect(names(onViaCombusta(signs, 0))).toEqual(['Mars', 'Venus'])
  expect([1, 3].map((type) => onViaCombusta(signs, type))).toEqual([[], []])
})

test('points are mirrored in an axis', () => {
  expect(antiscionOf(100, 90)).toEqual({ apDegree: 80, coapDegree: 260 })
  expect(antiscionOf(100, 66)).toEqual({ apDegree: 32, coapDegree: 212 })

  const points = { Sun: 100, Moon: 81, Mars: 259.5, Saturn: 77.9 }
  const { antiscia, contraAntiscia } = antisciaPairs(testSigns(points), 90, 2)
  expect(antiscia).toEqual([{ planetA: 'Sun', planetB: 'Moon', degreeDiffer: "1°00'" }])
  expect(contraAntiscia).toEqual([{ planetA: 'Sun', planetB: 'Mars', degreeDiffer: "0°30'" }])
})

import { expect, test } from 'vitest'
import { angleOfBearing, elementOf, findMountain, shanxiangArr } from './mountains'

const [earth, heaven, man] = [0, 1, 2]

test.each([
  ['due north', 0, earth, '子', 7.5],
  ['due south', 180, earth, '午', 7.5],
  ['a hair before 酉', 277.6, earth, '辛', 14.9],
  ['where 酉 begins', 277.5, earth, '酉', 0],
  ['on the plate of heaven, turned to the left', 285, heaven, '酉', 0],
  ['on that of man, turned to the right', 285, man, '辛', 0]
])('%s (%s° on plate %s) lies %s', (_, bearing, plate, name, degree) => {
  const found = findMountain(angleOfBearing(bearing), plate)
  expect(shanxiangArr[found.mountain]).toBe(name)
  expect(found.degree).toBeCloseTo(degree)
})

test('a mountain is of its own element, or of that which it takes on with others', () => {
  const south = shanxiangArr.indexOf('午')
  expect([elementOf(south, false), elementOf(south, true)]).toEqual(['火', '日'])
})

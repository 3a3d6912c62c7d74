import { expect, test } from 'vitest'
import { faceRuler, signTerms, singleDegreeRuler, termRuler, triplicityRulers } from './rulers'

const twelve = Array.from({ length: 12 }, (_, index) => index + 1)

test.each([
  [
    0,
    `Mars Sun Venus, Mercury Moon Saturn, Jupiter Mars Sun, Venus Mercury Moon, Saturn Jupiter Mars, Sun Venus Mercury,
    Moon Saturn Jupiter, Mars Sun Venus, Mercury Moon Saturn, Jupiter Mars Sun, Venus Mercury Moon, Saturn Jupiter Mars`
  ],
  [
    1,
    `Mars Sun Jupiter, Venus Mercury Saturn, Mercury Venus Saturn, Moon Mars Jupiter, Sun Jupiter Mars,
    Mercury Saturn Venus, Venus Saturn Mercury, Mars Jupiter Moon, Jupiter Mars Sun, Saturn Venus Mercury,
    Saturn Mercury Venus, Jupiter Moon Mars`
  ]
])('faces of type %d', (type, table) => {
  const rows = twelve.map((sign) => [0, 10, 29.9].map((degree) => faceRuler(sign, degree, type)).join(' '))
  expect(rows).toEqual(table.split(/,\s+/))
})

test.each([
  [1, 5.99, 0, 'Jupiter'],
  [1, 6, 0, 'Venus'],
  [9, 11.9, 0, 'Jupiter'],
  [12, 29.9, 0, 'Saturn'],
  [1, 13.9, 1, 'Venus'],
  [5, 0, 1, 'Saturn'],
  [1, 6, 7, 'Venus'],
  [1, 30, 0, ''],
  [1, -1, 0, '']
])('sign %d at %d° with terms of type %d', (sign, degree, type, ruler) => {
  expect(termRuler(sign, degree, type)).toBe(ruler)
})

test('each sign is shared out among the five planets that rule terms', () => {
  for (const type of [0, 1]) {
    for (const sign of twelve) {
      const terms = signTerms(sign, type)
      expect(terms.reduce((sum, { degree }) => sum + degree, 0)).toBe(30)
      expect(terms.map(({ name }) => name).sort()).toEqual(['Jupiter', 'Mars', 'Mercury', 'Saturn', 'Venus'])
    }
  }
})

test.each([
  [1, 0, ['Sun', 'Jupiter', 'Saturn']],
  [10, 1, ['Venus', 'Moon', '']],
  [7, 3, ['Saturn', 'Venus', 'Mercury']],
  [12, 9, ['Venus', 'Mars', 'Moon']]
])('the triplicity of sign %d by type %d', (sign, type, rulers) => {
  expect(triplicityRulers(sign, type)).toEqual(rulers)
})

test.each([
  [1, 0.5, 'Mars'],
  [1, 6, 'Jupiter'],
  [1, 7.2, 'Mars'],
  [3, 1, 'Moon'],
  [5, 1, 'Venus'],
  [10, 29.9, 'Jupiter'],
  [13, 0, '']
])('the whole degree of sign %d at %d°', (sign, degree, ruler) => {
  expect(singleDegreeRuler(sign, degree)).toBe(ruler)
})

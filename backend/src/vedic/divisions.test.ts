import { expect, test } from 'vitest'
import { signOf } from '../charts/zodiac'
import { inDivision } from './divisions'
import { testBody } from './testBody'

// The two methods of halves that the checked births leave open: lords of the 3rd and 8th, in even signs of the 2nd and
// 7th, in their sign of the day or of the night. Signs count from 1 for Aries.
test.each([
  ['the first half of Aries', 5, 6, 6],
  ['the second half of Aries', 20, 1, 1],
  ['the first half of Taurus', 35, 3, 3],
  ['the second half of Taurus', 50, 8, 8],
  ['the first half of Gemini', 65, 5, 5],
  ['the second half of Capricorn', 290, 4, 5]
])('%s', (_, lng, alone, paired) => {
  const halfBy = (D2Mode: number) => signOf(inDivision(lng, 2, { ...testBody.division_options, D2Mode }))
  expect([halfBy(10), halfBy(11)]).toEqual([alone, paired])
})

import type { LifeNumberMarks, LifeNumberReply } from '@korvani/contract'
import { expect, test } from 'vitest'
import { colourOf, insetOf, presentNumbers, ringsOf } from './kinds'

const marks = (found: Partial<LifeNumberMarks>): LifeNumberMarks => ({
  ...{ life: 0, talent: 0, sign: 0, year: 0, birth: 0, natal: 0, score: 0 },
  ...found
})

test('a number has a ring for each time that it occurs, the life number innermost', () => {
  const both = marks({ natal: 2, talent: 1, life: 1 })
  expect(ringsOf(both).map(({ width }) => width)).toEqual([2, 1.5, 1, 1])
  expect(colourOf(both)).toBe('#009851')
  expect(insetOf(marks({ natal: 2, talent: 1 }))).toBe(58)
  expect([ringsOf(marks({})).length, colourOf(marks({}))]).toEqual([0, '#aec8c3'])
})

test('each number that a birth has is counted once, and none that it lacks', () => {
  const nums = { birth_num: 1, life_num: 6, sign_num: 3, year_num: 6, natal_nums: [2, 3, 1, 1], talent_nums: [3, 8] }
  expect(presentNumbers({ nums: { ...nums, empty_nums: [4, 5, 7, 9] } } as unknown as LifeNumberReply)).toEqual([
    2, 3, 1, 6, 8
  ])
})

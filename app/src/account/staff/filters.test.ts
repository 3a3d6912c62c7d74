import { expect, test } from 'vitest'
import { periodsUntil } from './filters'

test('periods go back from the present, over the turn of a year', () => {
  const now = new Date(2027, 1, 28)
  expect(periodsUntil(now, 'day').slice(0, 4)).toEqual(['2027-02', '2027-01', '2026-12', '2026-11'])
  expect(periodsUntil(now, 'month').slice(0, 2)).toEqual(['2027', '2026'])
})

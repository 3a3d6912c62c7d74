import { expect, test } from 'vitest'
import { daysAround, monthsAround } from './spans'

test.each([
  ['2024-03-01', ['2024-02-28', '2024-02-29', '2024-03-01', '2024-03-02', '2024-03-03']],
  ['2026-12-31', ['2026-12-29', '2026-12-30', '2026-12-31', '2027-01-01', '2027-01-02']]
])('the days around %s', (today, days) => expect(daysAround(today)).toEqual(days))

test.each([
  ['2027-03-31', ['2027-02-28', '2027-03-31', '2027-04-30']],
  ['2027-01-15', ['2026-12-15', '2027-01-15', '2027-02-15']]
])('the months around %s', (today, months) => expect(monthsAround(today)).toEqual(months))

import { expect, test } from 'vitest'
import { addMonths, monthGrid } from './monthGrid'

test.each([
  ['2025-12-24', 35, '2025-11-30', '2026-01-03'],
  ['2026-02-10', 28, '2026-02-01', '2026-02-28'],
  ['2024-06-30', 42, '2024-05-26', '2024-07-06'],
  ['2026-05-31', 42, '2026-04-26', '2026-06-06'],
  ['2025-05-31', 35, '2025-04-27', '2025-05-31']
])('the month of %s has %i cells from %s to %s', (date, count, first, last) => {
  const cells = monthGrid(date)
  expect([cells.length, cells[0]?.date, cells.at(-1)?.date]).toEqual([count, first, last])
  const ofMonth = cells.filter(({ currentMonth }) => currentMonth)
  expect(ofMonth.every((cell) => cell.date.startsWith(date.slice(0, 7)))).toBe(true)
  expect(ofMonth.map(({ day }) => day)).toEqual(ofMonth.map((_, index) => index + 1))
})

test.each([
  ['2024-01-31', 1, '2024-02-29'],
  ['2024-02-29', 1, '2024-03-29'],
  ['1960-01-15', -1, '1959-12-15'],
  ['2024-12-31', 1, '2025-01-31']
])('%s and %i months is %s', (date, months, expected) => {
  expect(addMonths(date, months)).toBe(expected)
})

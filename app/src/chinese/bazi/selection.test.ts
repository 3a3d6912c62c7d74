import { expect, test } from 'vitest'
import type { BaziReply } from '@korvani/contract'
import { selectedDecade, selectionAt, yearsOf } from './selection'

const periods = {
  xiaoyun: { year: 2005 },
  dayun_list: Array.from({ length: 10 }, (_, index) => ({ year: 2009 + 10 * index }))
} as unknown as BaziReply

test.each([
  ['2024-03-15', 1, 2024, 1],
  ['2024-01-10', 1, 2023, 11],
  ['2029-01-10', 1, 2028, 11],
  ['2009-01-10', 0, 2009, 11],
  ['2007-06-01', 0, 2009, 0]
])('%s falls into decade %i, year %i, month %i', (date, decade, year, month) => {
  expect(selectionAt(periods, date)).toEqual({ decade, year, month })
})

test.each([
  ['a decade that was chosen stays', { decade: 2, year: 2031, month: 3 }, { decade: 2, year: 2031, month: 3 }],
  [
    'a year that this life has not there gives way',
    { decade: 2, year: 1990, month: 3 },
    { decade: 2, year: 2029, month: 3 }
  ],
  [
    'the years before the first follow the moment',
    { decade: -1, year: 1980, month: 3 },
    { decade: -1, year: 2007, month: 3 }
  ]
])('before the first decade %s', (_, before, after) => {
  expect(selectionAt(periods, '2007-06-01', before)).toEqual(after)
})

test.each([
  [1, false, 2019, 2028],
  [1, true, 2019, 2029],
  [-1, false, 2005, 2008]
])('decade %i has its years, and the handover when asked for: %s', (decade, withHandover, first, last) => {
  expect(yearsOf(periods, decade, withHandover)).toEqual({ first, last })
})

test('whose first decade begins in the year of birth has one year before it', () => {
  const early = { ...periods, xiaoyun: { ...periods.xiaoyun, year: 2009 } }
  expect(yearsOf(early, -1, false)).toEqual({ first: 2009, last: 2009 })
  expect(yearsOf(early, -1, true)).toEqual({ first: 2009, last: 2010 })
})

test('a chosen decade shows the present year, the handover year too', () => {
  expect(selectedDecade(periods, 1, '2024-03-15', 5)).toEqual({ decade: 1, year: 2024, month: 5 })
  expect(selectedDecade(periods, 1, '2029-03-15', 5, true).year).toBe(2029)
  expect(selectedDecade(periods, 1, '2029-03-15', 5).year).toBe(2019)
})

import { expect, test } from 'vitest'
import { bodyOf, emptyForm, problemIn, type GuessForm } from './form'

const form = (fields: Partial<GuessForm>): GuessForm => ({ ...emptyForm(), ...fields })

test('the first form asks for a year alone', () => {
  const { has_month_date, has_year_date, has_jupiter, has_saturn, year_date } = bodyOf(emptyForm())
  expect([has_month_date, has_year_date, has_jupiter, has_saturn, year_date]).toEqual([false, true, false, false, 2000])
})

test('places in the zodiac become longitudes, and emptied fields nothing', () => {
  const { lng_sun, lng_moon, lng_mc, month_date } = bodyOf(
    form({
      year: 1985,
      month: 3,
      sun: { sign: 1, degree: 15, minute: 30 },
      moon: { sign: 11, degree: 29, minute: 59 },
      mc: { sign: 2, degree: undefined, minute: undefined }
    })
  )
  expect([lng_sun, lng_moon, lng_mc, month_date]).toEqual([45.5, 330 + 29 + 59 / 60, 60, '1985-03'])
})

test.each<[string, Partial<GuessForm>]>([
  ['', { way: 0, month: 12 }],
  ['月份应该是1-12月', { way: 0, month: 13 }],
  ['月份应该是1-12月', { way: 0, month: undefined }],
  ['请输入年份', { way: 1, year: undefined }],
  ['', { way: 2, startYear: 1950, endYear: 2000 }],
  ['年份跨度不能超过50', { way: 2, startYear: 1950, endYear: 2001 }],
  ['年份跨度不能是负数', { way: 3, startYear: 1950, endYear: 1949 }],
  ['请输入年份', { way: 3, startYear: undefined }]
])('says "%s" to %o', (problem, fields) => {
  expect(problemIn(form(fields))).toBe(problem)
})

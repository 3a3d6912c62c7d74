import { expect, test, vi } from 'vitest'
import {
  addDate,
  addDateAndFormat,
  dayOffsetToAge,
  formatDate,
  isGregorianGapDate,
  localZoneName,
  normalizeTime,
  ownTime,
  readDate,
  yearsBetween,
  zoneOffsetOf
} from './dates'

test.each([
  [new Date(2000, 0, 2), 'yyyy-MM-dd E', '2000-01-02 星期日'],
  [new Date(2000, 0, 3, 9, 5, 7, 45), 'HH:mm:ss.sss', '09:05:07.45'],
  [readDate('0999-03-01'), 'yy YYYY', '99 0999']
])('%s as %s reads %s', (date, pattern, text) => {
  expect(formatDate(date, pattern)).toBe(text)
})

test.each([
  ['a month after the 31st', { date: '2000-01-31 10:00:00', addMonth: 1 }, '2000-03-02 10:00:00'],
  ['a year after a leap day', { date: '2000-02-29', addYear: 1 }, '2001-03-01 00:00:00'],
  ['back over midnight', { date: '2000-03-01 00:10', addMinute: -20 }, '2000-02-29 23:50:00'],
  ['parts of a unit are dropped', { date: '2000-03-01', addMinute: 90.7 }, '2000-03-01 01:30:00'],
  ['an hour that the clocks left out', { date: '1986-05-03 02:30', addDay: 1 }, '1986-05-04 02:30:00'],
  ['into the years before 100', { date: '0100-01-01 01:00', addHour: -2 }, '0099-12-31 23:00:00'],
  ['out of them', { date: '0099-12-31', addDay: 1 }, '0100-01-01 00:00:00'],
  ['from a date', { date: new Date(2000, 0, 31, 10, 0, 0, 500), addSecond: 1 }, '2000-01-31 10:00:01']
])('%s', (_, steps, text) => {
  expect(addDateAndFormat(steps)).toBe(text)
})

test('a date keeps to the clocks of its place and to its own century', () => {
  expect(addDate({ date: '1986-05-03 02:30', addDay: 1 }).getHours()).toBe(3)
  expect(addDate({ date: '0099-06-01', addYear: -1 }).getFullYear()).toBe(98)
})

test.each([
  ['下午3:05', '15:05'],
  ['下午12:30', '12:30'],
  ['上午12:10', '00:10'],
  ['上午9:05:30', '09:05'],
  ['9:05', '09:05'],
  ['23:59', '23:59']
])('%s becomes %s', (time, normal) => {
  expect(normalizeTime(time)).toBe(normal)
})

test.each([
  ['2000-03-01 00:00:00', '2001-03-01', 0, 1],
  ['2000-03-01', '2010-08-31 12:00', 0, 10.502739726],
  ['2000-02-29', '2003-02-28', 0, 2.997260274],
  ['2000-03-01', '1999-03-01', 0, 0],
  ['2000-03-01', '2001-03-01 06:00:00', 365.25, 1],
  ['2000-03-01', '1999-03-07', 360, -1]
])('from %s to %s in years of %d days: %d', (start, end, days, years) => {
  expect(yearsBetween(start, end, days)).toBeCloseTo(years, 9)
})

test('ages', () => {
  expect(dayOffsetToAge('2000-03-01 00:00:00', 3870, 360)).toBe('10.75')
  expect(dayOffsetToAge('2000-03-01 00:00:00', 365)).toBe('1.00')
  expect(() => yearsBetween('2000-03-01', '')).toThrow('日期格式无效')
})

test('the calendar reform', () => {
  const october = Array.from({ length: 31 }, (_, index) => `1582-10-${String(index + 1).padStart(2, '0')}`)
  expect(october.filter(isGregorianGapDate)).toEqual(october.slice(3, 15))
})

test('a clock abroad is that of its day, and what the server dates is told by it', () => {
  const offsets = ['2027-01-01T12:00Z', '2027-07-01T12:00Z'].map((moment) =>
    ['Europe/London', 'America/New_York', 'Asia/Kolkata'].map((zone) => zoneOffsetOf(zone, new Date(moment)))
  )
  expect(offsets).toEqual([
    [0, 5, -5.5],
    [-1, 4, -5.5]
  ])
  vi.stubEnv('TZ', 'America/New_York')
  expect(localZoneName()).toBe('America/New_York')
  expect(ownTime('2027-07-01 09:41')).toBe('2027-06-30 21:41')
  expect(ownTime('')).toBe('')
  vi.unstubAllEnvs()
})

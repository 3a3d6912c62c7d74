import { expect, test } from 'vitest'
import { testCircle } from '../sampleChart'
import { computeProfections, type ProfectionPeriod } from './profections'

const cusps = Array.from({ length: 12 }, (_, index) => (95.3 + 30 * index) % 360)
const point = (name: string, constellation: number, house: number) => ({ name, constellation, house }) as never
const chart = {
  ...testCircle(cusps),
  date_time: '2000-01-01 00:00:00',
  planets: [point('Asc', 4, 1), point('Sun', 10, 6)]
}
const settings = {
  profectionCalcType: 0,
  profectionYearType: 0,
  profectionFrom: 'Asc',
  profectionMonthStart: 0,
  profectionMonthDirection: 0,
  profectionMonthType: 0,
  profectionDayType: 0
}
const at = (moment: string, changed: Partial<typeof settings> = {}, birth = chart.date_time) =>
  computeProfections({ ...chart, date_time: birth }, moment, { ...settings, ...changed })
const told = ({ segment, start, end }: ProfectionPeriod) => `${segment.ruler} ${start} - ${end}`

test('the year, the month and the day of a moment', () => {
  const { years, months, days, current } = at('2030-07-01 00:00')
  expect(years.map(({ segment }) => segment.ruler).join()).toBe(
    'Moon,Sun,Mercury,Venus,Mars,Jupiter,Saturn,Saturn,Jupiter,Mars,Venus,Mercury'
  )
  expect([years[0]?.age, current.year?.age, months.length, days.length]).toEqual([24, 30, 12, 12])
  expect(current.year?.segment.from).toBeCloseTo(174.7)
  expect(Object.values(current).map(told)).toEqual([
    'Saturn 2030-01-01 00:00 - 2031-01-01 00:00',
    'Moon 2030-07-01 00:00 - 2030-08-01 00:00',
    'Moon 2030-07-01 00:00 - 2030-07-03 14:00'
  ])
})

test.each([
  ['clockwise', { profectionMonthDirection: 1 }, 'Mercury 2030-07-01 00:00 - 2030-08-01 00:00', 'Moon'],
  ['from the ascendant', { profectionMonthStart: 1 }, 'Saturn 2030-07-01 00:00 - 2030-08-01 00:00', 'Saturn'],
  ['from another point', { profectionFrom: 'Sun' }, 'Saturn 2030-07-01 00:00 - 2030-08-01 00:00', 'Saturn'],
  ['from its house', { profectionFrom: 'Sun', profectionCalcType: 1 }, 'Jupiter 2030-07-01 00:00', 'Jupiter'],
  [
    'twelfths of 360 days',
    { profectionYearType: 1, profectionMonthType: 2 },
    'Jupiter 2030-06-22 00:00 - 2030-07-22 00:00',
    'Jupiter'
  ]
])('months %s', (_, changed, month, dayRuler) => {
  const { current } = at('2030-07-01 00:00', changed)
  expect(current.month && told(current.month)).toContain(month)
  expect(current.day?.segment.ruler).toBe(dayRuler)
})

test('a ring makes room for the present period by leaving out the oldest', () => {
  const { months } = at('2030-12-20 00:00', { profectionMonthType: 1 })
  expect([months.length, months[0]?.start, months.at(-1)?.end]).toEqual([12, '2030-01-29 01:50', '2031-01-01 00:00'])

  const { days, current } = at('2030-07-31 12:00', { profectionDayType: 1 })
  expect([days.length, days.at(-1)]).toEqual([12, current.day])
})

test.each([
  ['1999-12-01 00:00', 0],
  ['1990-06-01 00:00', 0],
  ['1990-06-01 00:00', 1]
])('before the birth, on %s, no month runs in years of type %d', (moment, profectionYearType) => {
  const { current, months, days } = at(moment, { profectionYearType })
  expect([current.year?.age, current.month, current.day, months.length, days.length]).toEqual([
    0,
    undefined,
    undefined,
    12,
    0
  ])
})

test('a year of life begins with the minute of birth, also from a birth on a day that most years lack', () => {
  const ageAt = (moment: string) => at(moment, {}, '1988-02-29 10:20:40').current.year?.age
  expect(['2026-03-01 10:19', '2026-03-01 10:20', '2028-02-29 10:20'].map(ageAt)).toEqual([37, 38, 40])
})

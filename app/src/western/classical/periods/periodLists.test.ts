import { expect, test } from 'vitest'
import { builtinChartStyles } from '@/store/chartStyles'
import { firdariaRings } from '@/wheel/periods/firdariaRings'
import { testPoints, wholeSigns } from '@/zodiac/classical/testPoints'
import { releasingAround, secondOfLife } from '@/zodiac/periods/zodiacalReleasing'
import { sampleChart } from '@/zodiac/sampleChart'
import { firdariaRows, profectionYears, releasingRows } from './periodLists'

const date_time = '1990-05-12 14:30:00'
const now = '2026-07-01 12:00'

const firdaria = { fadaType: 0, fadaCalcType: 0, fadaTableStyleType: 0, fadaDayNumberPerYearType: 0 }
const byDay = { date_time, is_day: true }
const short = ({ dayun, xiaoyun, dateStart }: ReturnType<typeof firdariaRows>[number]) =>
  `${dayun}/${xiaoyun} ${dateStart}`

test('firdaria by day: a round of 51 parts and the first of the next one', () => {
  const rows = firdariaRows(byDay, firdaria, now)
  expect(rows).toHaveLength(84)
  expect([0, 1, 49, 50, 51, 83].map((index) => rows[index] && short(rows[index]))).toEqual([
    'Sun/Sun 1990-05-12',
    'Sun/Venus 1991-10-15',
    'NorthNode/NorthNode 2060-05-11',
    'SouthNode/SouthNode 2063-05-12',
    'Sun/Sun 2065-05-11',
    'Saturn/Venus 2111-08-25'
  ])
  expect(rows.filter(({ current }) => current).map(short)).toEqual(['Moon/Mars 2025-03-20'])
})

test.each([0, 1, 2])('the present part of firdaria holds today by the year of type %d', (fadaDayNumberPerYearType) => {
  const rows = firdariaRows(byDay, { ...firdaria, fadaDayNumberPerYearType }, now)
  const present = rows.findIndex(({ current }) => current)
  expect([rows[present]?.dateStart, '2026-07-01', rows[present + 1]?.dateStart].sort()).toEqual([
    rows[present]?.dateStart,
    '2026-07-01',
    rows[present + 1]?.dateStart
  ])
})

test.each([0, 1, 2])('the wheel and the table begin each part of firdaria on one day, divided by way %d', (way) => {
  const birth = { ...sampleChart(), date_time }
  const [colours] = builtinChartStyles as [(typeof builtinChartStyles)[number]]
  for (const fadaDayNumberPerYearType of [0, 1, 2]) {
    const settingsFirdaria = { ...firdaria, fadaCalcType: way, fadaDayNumberPerYearType }
    const { rings } = firdariaRings(birth, now, { settingsFirdaria }, colours)
    const told = rings[0]?.periods.map((part) => part.told().lines[0]?.slice(0, 10)) ?? []
    const rows = firdariaRows(birth, settingsFirdaria, now)
    expect(told).toEqual(rows.slice(0, told.length).map(({ dateStart }) => dateStart))
  }
})

test('a birth in summer time changes its firdaria by what the clocks show', () => {
  const birth = { ...sampleChart(), date_time: '1988-07-01 12:00:00', is_day: true }
  const [colours] = builtinChartStyles as [(typeof builtinChartStyles)[number]]
  const lordsAt = (moment: string) => [
    firdariaRows(birth, firdaria, moment).find(({ current }) => current)?.dayun,
    firdariaRings(birth, moment, { settingsFirdaria: firdaria }, colours).lords[0]
  ]
  expect(['1998-07-01 23:59', '1998-07-02 00:00'].map(lordsAt)).toEqual([
    ['Sun', 'Sun'],
    ['Venus', 'Venus']
  ])
})

const profections = {
  profectionCalcType: 0,
  profectionYearType: 0,
  profectionFrom: 'Asc',
  profectionMonthStart: 0,
  profectionMonthDirection: 0,
  profectionMonthType: 0,
  profectionDayType: 0
}
const places = { Asc: 95, Sun: 215, Fortune: 350, SpiritPoint: 355 }
const chart = { date_time, houses: wholeSigns(4), constellations: {}, planets: testPoints(places) }

test('profections count from the ascendant or from another point', () => {
  const years = profectionYears(chart, profections, now)
  expect(years).toHaveLength(102)
  expect(years[0]).toEqual({ year: '1990', houseNum: 1, host: 'Moon', current: false })
  expect(years.filter(({ current }) => current)).toEqual([{ year: '2026', houseNum: 1, host: 'Moon', current: true }])

  const [first] = profectionYears(chart, { ...profections, profectionFrom: 'Sun', profectionCalcType: 1 }, now)
  expect(first).toMatchObject({ houseNum: 1, host: 'Mars' })
})

test('the running year of life is marked, which begins with the birthday', () => {
  const runningAt = (moment: string) =>
    profectionYears(chart, profections, moment).flatMap(({ year, current }) => (current ? year : []))
  expect(['2027-01-01 00:00', '2027-05-12 14:29', '2027-05-12 14:30'].map(runningAt)).toEqual([
    ['2026'],
    ['2026'],
    ['2027']
  ])
})

test('two short years may begin in one year of the calendar', () => {
  const years = profectionYears(
    { ...chart, date_time: '1990-01-03 00:00:00' },
    { ...profections, profectionYearType: 1 },
    now
  )
  expect(years.slice(0, 2).map(({ year }) => year)).toEqual(['1990', '1990'])
})

const releasing = {
  zodiacalReleasingPointSameAllowed: false,
  zodiacalReleasingBold: 0,
  zodiacalReleasingDayNumberPerYearType: 0
}

test('Spirit is released from the next sign where it shares one with Fortune', () => {
  const begin = (from: 'Fortune' | 'SpiritPoint', isSameAllowed = false) =>
    releasingRows(chart, from, { ...releasing, zodiacalReleasingPointSameAllowed: isSameAllowed }, now)[0]?.signAbove
  expect([begin('Fortune'), begin('SpiritPoint'), begin('SpiritPoint', true)]).toEqual([12, 1, 12])
  expect(releasingRows({ date_time, planets: testPoints({ Asc: 95 }) }, 'Fortune', releasing, now)).toEqual([])
})

test.each([0, 1, 2])('the board names the signs that the wheel marks, with years of type %d', (yearType) => {
  const settings = { ...releasing, zodiacalReleasingDayNumberPerYearType: yearType }
  for (let year = 1991; year < 2085; year += 3) {
    const rows = releasingRows(chart, 'Fortune', settings, `${year}-07-01 12:00`)
    const { major, minor } = releasingAround(12, secondOfLife(date_time, `${year}-07-01 12:00`), yearType)
    const present = rows.filter(({ current }) => current).map(({ signAbove, sign }) => [signAbove, sign])
    expect(present).toEqual([[major?.sign, minor?.sign]])
  }
})

import { expect, test } from 'vitest'
import { startTestBackend } from '../testBackend'
import { positions } from '../sky/ephemeris'
import { julianDay } from '../sky/moment'
import { skyOver } from './transits'

const backend = await startTestBackend()

const birth = { date: '2000-03-01', time: '16:30', birth_zone: -8, summer: 0, lat: 39.9, lng: 116.41 }
const day = { transit_date: '2027-01-01', transit_zone: -8, transit_lat: 39.9, transit_lng: 116.41 }
const body = { ...birth, ...day, sex: 1 }

test('the home page and the luck page read the same day alike, and others otherwise', async () => {
  const home = await backend.ask('/Astro/DayLuck', { ...body, transit_time: '00:00' })
  expect(home.code).toBe(0)
  expect((await backend.ask('/Astro/DayLuck', body)).data).toEqual(home.data)
  expect((await backend.ask('/Astro/DayLuck', { ...body, transit_date: '2027-01-02' })).data).not.toEqual(home.data)
  expect((await backend.ask('/Astro/DayLuck', { ...body, time: '04:30' })).data).not.toEqual(home.data)
})

test('a year of readings has no gaps, and its figures use the whole scale', async () => {
  const totals: number[] = []
  for (let month = 1; month <= 12; month++) {
    for (const date of ['03', '08', '13', '18', '23', '28']) {
      const transit_date = `2027-${String(month).padStart(2, '0')}-${date}`
      const { data } = await backend.ask('/Astro/DayLuck', { ...body, transit_date })
      expect(JSON.stringify(data)).not.toMatch(/undefined|null|""/)
      expect(Object.values(data.info_indexes).every((index) => index >= 0 && index <= 100)).toBe(true)
      totals.push(data.info_indexes.total)
    }
  }
  expect(Math.min(...totals)).toBeLessThan(55)
  expect(Math.max(...totals)).toBeGreaterThan(85)
})

test('whoever reads every day reads nothing twice within a week', async () => {
  const days: string[][] = []
  for (let day = 1; day <= 31; day++) {
    const transit_date = `2027-01-${String(day).padStart(2, '0')}`
    const { info_words, transit_reads = [] } = (await backend.ask('/Astro/DayLuck', { ...body, transit_date })).data
    const { total, love, career, wealth } = info_words
    days.push([total, love, career, wealth].map(({ content }) => content))
    const all = [...(days.at(-1) ?? []), ...transit_reads.map(({ description }) => description)]
    expect(new Set(all).size).toBe(all.length)
  }
  const again = days.filter((texts, day) =>
    days.slice(day + 1, day + 7).some((later) => later.some((text) => texts.includes(text)))
  )
  expect(again).toEqual([])
})

test.each([
  [0, 1],
  [60, 5],
  [90, 4],
  [120, 3],
  [180, 2]
])('the Sun %s° on from its place at birth stands in aspect %s to it', (angle, aspect) => {
  const birthMoment = julianDay({ ...birth, zone: birth.birth_zone })
  const sun = (moment: number) => positions(moment, ['Sun']).Sun.lng
  const days = Array.from({ length: 200 }, (_, day) => birthMoment + day)
  const exact = days.find((day) => (sun(day) - sun(birthMoment) + 360) % 360 >= angle) ?? 0
  const { transits } = skyOver(birth, exact)
  expect(transits.filter(({ planet, point }) => planet === 'Sun' && point === 'Sun')).toMatchObject([{ aspect }])
})

test.each([
  ['date', '2001-02-29', '日期不存在，请检查'],
  ['transit_date', '3027-01-01', '星历只到2999年'],
  ['time', '24:00', '时间不正确，请检查'],
  ['lat', 90.1, '纬度应在南北90度之内'],
  ['lng', -181, '经度应在东西180度之内'],
  ['birth_zone', 17, '时区不正确，请检查'],
  ['sex', 3, '请求有误：sex']
])('%s %s is refused in words', async (field, value, msg) => {
  expect(await backend.ask('/Astro/DayLuck', { ...body, [field]: value })).toMatchObject({ code: 1, msg })
})

import { expect, test } from 'vitest'
import * as v from 'valibot'
import { pillarName } from '../chinese/cycle'
import cases from './cases.json'
import { askedMomentShape, momentData } from './moment'

const momentOf = (datetime: string, setting: object = {}) =>
  momentData(v.parse(askedMomentShape, { datetime, sex: 1, zone_float: -8, next_day_zi_shi: true, ...setting }))
const pillarsOf = ({ sizhu }: ReturnType<typeof momentOf>) =>
  Object.values(sizhu)
    .map(({ ganzhi }) => pillarName(ganzhi))
    .join(' ')

test('pillars and lunar dates are those of printed examples', () => {
  for (const { in: sent, out } of [...cases.liuyao, ...cases.qimen]) {
    expect(pillarsOf(momentOf(sent.datetime, sent)), sent.datetime).toBe(out.pillars)
  }
  for (const { in: sent, out } of cases.meihua) {
    const { year, conventional_month, day } = momentOf(sent.datetime).lunar_date_next
    expect([year, conventional_month, day].join('-')).toBe(out.lunar)
  }
})

test('the late hour counts to the next day if it is told to, and has its stem from there in any case', () => {
  expect(pillarsOf(momentOf('2024-10-04 23:30:00'))).toBe('甲辰 癸酉 壬寅 庚子')
  expect(pillarsOf(momentOf('2024-10-04 23:30:00', { next_day_zi_shi: false }))).toBe('甲辰 癸酉 辛丑 庚子')
})

test('the terms around a moment are the nearest two, whether or not they open a month', () => {
  expect(momentOf('2024-10-04 01:44:00').bazi_date).toEqual({
    previous_jie: { jieqi: 15, year: 2024, month: 9, day: 22, hour: 20, minute: 43 },
    next_jie: { jieqi: 16, year: 2024, month: 10, day: 8, hour: 2, minute: 59 }
  })
  const { previous_jie, next_jie } = momentOf('2024-01-30 12:00:00').bazi_date
  expect([previous_jie.jieqi, next_jie.jieqi]).toEqual([23, 0])
})

import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test } from 'vitest'
import { requestText } from '@/chart-page/requestText'
import { makeBirthRecord } from '@/store/birthRecord'
import { chartSetting, type ChartSettingPreset } from '@/store/chartSettings'
import { useSettings } from '@/store/settings'
import { coChartRequest } from './coChartRequest'
import { coChartTabs, ringNames, type CoChartTabInfo } from './coChartTabs'

beforeEach(() => setActivePinia(createPinia()))

const a = makeBirthRecord({ name: '甲', lat: 31.2, lng: 121.5, time: '16:30:05', summer: 1 })
const b = makeBirthRecord({ name: '一二三四五六七八九十𠮷', birthZone: -9, time: '08:00' })
const request = (date = '2025-06-01') =>
  coChartRequest({
    births: [a, b],
    transit: { date, time: '09:05', zone: -8 },
    preset: chartSetting('compare') as ChartSettingPreset,
    settings: useSettings(),
    arabicPoints: []
  })

test('asks for two births, and for nothing that belongs to one', () => {
  const body = request()
  expect(body.birth_infos).toEqual([
    { lat: 31.2, lng: 121.5, birth_zone: -8, summer: 1, birth_date_time: '2000-03-01 16:30:05' },
    expect.objectContaining({ birth_zone: -9, birth_date_time: '2000-03-01 08:00' })
  ])
  expect(body).toMatchObject({ mid_lng_type: 0, transit_date: '2025-06-01', transit_zone: -8, hsys: 'P' })
  for (const field of ['lat', 'date', 'birth_zone', 'to_house_int', 'return_chart_in', 'transit_lat', 'chart2']) {
    expect(body).not.toHaveProperty(field)
  }
})

test('names the rings after the people, the outer one first, and cuts long names', () => {
  const names = (label: string) => ringNames(coChartTabs.find((tab) => tab.label === label) as CoChartTabInfo, [a, b])
  expect(names('对比盘A')).toEqual(['一二三四五六七八九十...(B)', '甲(A)'])
  expect(names('对比盘B')).toEqual(['甲(A)', '一二三四五六七八九十...(B)'])
  expect(names('时空行运盘')).toEqual(['行运', '时空'])
})

test('another moment makes those charts stale that move with it', () => {
  const stale = coChartTabs.filter(
    ({ name }) => requestText(name, request()) !== requestText(name, request('2026-06-01'))
  )
  expect(stale).toEqual(coChartTabs.filter(({ hasMoment }) => hasMoment))
  expect(stale).toHaveLength(10)
})

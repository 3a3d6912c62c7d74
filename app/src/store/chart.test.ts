import { beforeEach, expect, test } from 'vitest'
import type { ChartStyle } from '@korvani/contract'
import { readStored } from '@/platform/storage'
import { useChart } from './chart'
import { loadCustomChartStyles, makeChartStyle } from './chartStyles'
import { startWith } from './startWith'

const own = (name: string, part: Partial<ChartStyle> = {}) =>
  makeChartStyle({ name, id: name.charCodeAt(0), is_local: 0, ...part })

beforeEach(() => startWith())

test('the chosen colours follow the choice and the list of styles', () => {
  const chart = useChart()
  expect(chart.cChartStyleObj.name).toBe('星夜黑')
  chart.updateChartStyleCustom([own('一'), own('二')])
  chart.setChartStyle(6, true)
  expect(chart.cChartStyleObj.name).toBe('二')
  expect(chart.chartStyleArr.map(({ name }) => name)).toEqual([
    '星夜黑',
    '日光白',
    '专业黑',
    '专业白',
    '深空蓝',
    '一',
    '二'
  ])
  chart.updateChartStyleCustom([own('一')])
  expect(chart.cChartStyleObj.name).toBe('星夜黑')
  expect(readStored('cChartStyle')).toBe(0)
})

test('a chosen style of the user stays chosen while others come, go and change places', () => {
  const chart = useChart()
  const names = () => chart.chartStyleArr.slice(5).map(({ name }) => name)
  chart.updateChartStyleCustom([own('一'), own('二'), own('三')])
  chart.setChartStyle(6, true)

  chart.updateChartStyleCustom([own('二', { house_line: '#123456' }), own('三'), own('一', { is_del: 1 })])
  expect(names()).toEqual(['二', '三'])
  expect(chart.cChartStyleObj).toMatchObject({ name: '二', house_line: '#123456' })
  expect(readStored('cChartStyle')).toBe(5)

  chart.updateChartStyleCustom([own('三'), own('二', { is_del: 1 })])
  expect(chart.cChartStyleObj.name).toBe('星夜黑')
  expect(readStored('cChartStyle')).toBe(0)

  chart.setChartStyle(3, true)
  chart.updateChartStyleCustom([])
  expect(chart.cChartStyleObj.name).toBe('专业白')
})

test.each([
  [5, '自定义', 5],
  [6, '星夜黑', 0],
  [-1, '星夜黑', 0]
])('a stored choice of %i among six styles is %s', async (stored, name, kept) => {
  await startWith({ cChartStyle: stored, chartStyleCustom: [{ house_line: '#123456' }] })
  expect(useChart().cChartStyleObj.name).toBe(name)
  expect(readStored('cChartStyle')).toBe(kept)
})

test('a style of the user begins as 深空蓝 and leaves that alone', () => {
  const style = makeChartStyle({ house_line: '#123456' })
  expect(style).toMatchObject({ house_line: '#123456', house_line_main: '#FFFFFF', is_local: 1 })
  style.fada.border = '#123456'
  expect(makeChartStyle({}).fada.border).toBe('#CCCCCC')
  useChart().setChartStyle(4)
  expect(useChart().cChartStyleObj.fada.border).toBe('#CCCCCC')
})

test('what is edited is a copy of the style that charts are drawn in', () => {
  const chart = useChart()
  chart.updateChartStyleCustom([own('一')])
  chart.setChartStyle(5)
  for (const style of loadCustomChartStyles()) style.mini.color = '#123456'
  expect(chart.cChartStyleObj.mini.color).toBe('#CCCCCC')
})

import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import type { ChartDataReply } from '@korvani/contract'
import { popCard } from '@/core/sheets'
import { addTemplateHelpers } from '@/core/templateHelpers'
import { chartSetting, type ChartSettingPreset } from '@/store/chartSettings'
import { sampleChart, sampleDouble } from '@/zodiac/sampleChart'
import ChartPanel from './ChartPanel.vue'
import { shownChart, shownRefusal } from './shownChart'

vi.mock('@/core/sheets', () => ({ popCard: vi.fn() }))

test('either chart of a reply is shown, and the points of two rings tell which one they are on', async () => {
  setActivePinia(createPinia())
  const panel = mount(ChartPanel, {
    props: {
      kind: 'solarReturn' as const,
      setting: chartSetting('natal') as ChartSettingPreset,
      reply: { single_chart: sampleChart(), double_chart: sampleDouble() },
      ringNames: ['日返', '本命'] as const,
      views: ['单盘', '双盘'] as const,
      'onUpdate:double': (double) => panel.setProps({ double })
    },
    global: { plugins: [{ install: addTemplateHelpers }] }
  })
  const suns = () => panel.findAll('[aria-label="太阳"]')
  await vi.waitFor(() => expect(suns()).toHaveLength(1))

  await panel.findAll('.segments button')[1]?.trigger('click')
  await vi.waitFor(() => expect(suns()).toHaveLength(2))
  expect(panel.findAll('[aria-label="火星"]')).toHaveLength(1)
  for (const sun of suns()) await sun.trigger('click')
  const titles = vi.mocked(popCard).mock.calls.map(([, props]) => props)
  expect(titles).toMatchObject([{ info: { title: '太阳-日返' } }, { info: { title: '太阳-本命' } }])
})

test.each([
  [
    ['single_chart', 'double_chart'],
    ['single_chart', 'double_chart']
  ],
  [
    ['double_chart', 'double_chart2'],
    ['double_chart', 'double_chart2']
  ]
])('of a reply with %j the panel shows one after the other', (held, shown) => {
  const reply = Object.fromEntries(held.map((name) => [name, { name }])) as unknown as ChartDataReply
  expect([false, true].map((isSecond) => shownChart(reply, isSecond))).toEqual(shown.map((name) => ({ name })))
})

test('where one chart of a reply cannot be drawn, its own view tells why', () => {
  const refusal = { words: '这个纬度无法计算', code: 2 }
  const returned = { double_chart: sampleDouble(), refusals: { double_chart2: refusal } }
  expect(shownChart(returned, false)).toBe(returned.double_chart)
  expect(shownChart(returned, true)).toBeUndefined()
  expect([false, true].map((isSecond) => shownRefusal(returned, isSecond))).toEqual([undefined, refusal])
})

import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { effectScope, shallowRef } from 'vue'
import type { BaziBody, BaziReply } from '@korvani/contract'
import { request } from '@/core/requests/request'
import { usePeriods } from './usePeriods'

vi.mock('@/core/requests/request', () => ({ request: { post: vi.fn() } }))
vi.mock('@/platform/feedback', () => ({ toast: vi.fn() }))

const chart = () =>
  ({
    sizhu: { day_zhu: { gan: 0 } },
    xiaoyun: { year: 2005, zhu: {} },
    dayun_list: [{ year: 2009, zhu: {} }]
  }) as unknown as BaziReply

test('each pillar keeps its own title while others are missing, which come with the next chart', async () => {
  setActivePinia(createPinia())
  const answers: Record<string, unknown> = {
    '/Bazi/GetLiuNian': { code: 1, msg: '服务器忙' },
    '/Bazi/GetLiuYue': { code: 0, data: [{ zhu: {} }, { zhu: {} }] }
  }
  vi.mocked(request.post).mockImplementation((path) => Promise.resolve(answers[path]) as never)
  const shown = shallowRef(chart())
  const periods = effectScope().run(() =>
    usePeriods(
      () => shown.value,
      () => ({ transit_date: '2012-03-15' }) as BaziBody,
      () => false
    )
  )
  const titles = () => periods?.board.value.flowing.map(({ title }) => title)
  await flushPromises()
  expect(titles()).toEqual(['大运', '流月'])

  answers['/Bazi/GetLiuNian'] = { code: 0, data: [2012, 2013].map((year) => ({ year, zhu: {} })) }
  shown.value = chart()
  await flushPromises()
  expect(titles()).toEqual(['大运', '流年', '流月'])

  // Nor do the months of one year stand under another.
  answers['/Bazi/GetLiuYue'] = { code: 1, msg: '服务器忙' }
  periods?.chooseYear(2013)
  await flushPromises()
  expect(periods?.months.value).toBeUndefined()
  expect(titles()).toEqual(['大运', '流年'])
})

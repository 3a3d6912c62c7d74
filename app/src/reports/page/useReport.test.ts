import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { h, shallowRef } from 'vue'
import type { LoginInfo } from '@korvani/contract'
import { request } from '@/core/requests/request'
import * as sheets from '@/core/sheets'
import { createPage, pageKey } from '@/platform/pages/page'
import { birthToServer, makeBirthRecord } from '@/store/birthRecord'
import { useLogin } from '@/store/server'
import { startWith } from '@/store/startWith'
import { useReport } from './useReport'

test('a birth that was corrected while its buyer was asked is not paid for unseen', async () => {
  await startWith()
  useLogin().loginInfo = { token: '', user: { id: 1, coin_num: 500 } } as LoginInfo
  const post = vi.spyOn(request, 'post').mockResolvedValue({ code: 0, data: { price: 500, bought: false } } as never)
  vi.spyOn(request, 'get').mockResolvedValue({ code: 1 } as never)
  const ask = vi.spyOn(sheets, 'popModalConfirm').mockReturnValue(undefined as never)
  const births = shallowRef([birthToServer(makeBirthRecord({ time: '15:30' }))])
  const page = createPage('1', '/report', { path: 'report', load: () => Promise.reject(new Error('unused')) })
  let report!: ReturnType<typeof useReport>
  const setup = () => {
    report = useReport(7, births, 1)
    return () => h('div')
  }
  mount({ setup }, { global: { provide: { [pageKey as symbol]: page } } })
  await report.reply.load()

  const paid = () => post.mock.calls.filter(([path]) => path === '/Report/Buy').length
  report.buy('')
  births.value = [birthToServer(makeBirthRecord({ time: '15:50' }))]
  await ask.mock.lastCall?.[0].success?.({} as never)
  await flushPromises()
  expect(paid()).toBe(0)
  report.buy('')
  await ask.mock.lastCall?.[0].success?.({} as never)
  expect(paid()).toBe(1)
})

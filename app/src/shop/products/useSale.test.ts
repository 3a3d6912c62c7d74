import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { h } from 'vue'
import { productTypes, type LoginInfo } from '@korvani/contract'
import { request } from '@/core/requests/request'
import * as sheets from '@/core/sheets'
import { toast } from '@/platform/feedback'
import { createPage, pageKey } from '@/platform/pages/page'
import { startWith } from '@/store/startWith'
import { useLogin, usePay } from '@/store/server'
import { useSale } from './useSale'

vi.mock('@/platform/feedback', () => ({ toast: vi.fn(), showLoading: vi.fn(), hideLoading: vi.fn() }))

const infoOf = (nick_name: string) => ({ token: nick_name, user: { id: nick_name.length, nick_name } }) as LoginInfo
const answer = vi.fn<() => Promise<unknown>>()
const ask = vi.spyOn(sheets, 'popModalConfirm')

beforeEach(async () => {
  vi.clearAllMocks()
  await startWith()
  const pay = usePay()
  pay.updatePayability({ ...pay.payability, is_local: false, payable: true })
  useLogin().updateLoginInfo(infoOf('小满'))
  vi.spyOn(request, 'post').mockResolvedValue({ code: 0, msg: '', data: { list: [] } } as never)
  vi.spyOn(request, 'get').mockImplementation(answer as never)
})

/** Opens the sale through a link that carries a login. */
function open() {
  const page = createPage(
    '1',
    '/buy',
    { path: 'buy', load: () => Promise.reject(new Error('unused')) },
    { resetToken: 'x' }
  )
  let sale!: ReturnType<typeof useSale>
  const setup = () => {
    sale = useSale(productTypes.coins, '')
    return () => h('div')
  }
  mount({ setup }, { global: { provide: { [pageKey as symbol]: page } } })
  page.call('load', page.query, page.handed)
  return sale
}

test('the name above the prices is always that of the account that pays, also after another login in another window', async () => {
  answer.mockResolvedValue({ code: 0, data: infoOf('小满') })
  const { buyer, account } = open()
  await flushPromises()
  expect([buyer.value, ask.mock.calls]).toEqual(['小满', []])
  useLogin().updateLoginInfo(infoOf('林晚舟'))
  expect([buyer.value, account.value?.token]).toEqual(['林晚舟', '林晚舟'])
})

test('whoever is not told whose login a link carries hears so, and sees for whom they buy instead', async () => {
  answer.mockRejectedValue(new Error('no answer'))
  const { buyer } = open()
  await flushPromises()
  expect(toast).toHaveBeenCalledWith(expect.stringContaining('没能认出链接里的账号'), { duration: 4000 })
  expect(buyer.value).toBe('小满')
})

test('nobody has to log in, or restores purchases, before it is settled who buys', async () => {
  useLogin().updateLoginInfo(null)
  answer.mockReturnValue(new Promise(() => {}))
  const { buy, restore } = open()
  await Promise.all([buy(), restore()])
  expect(toast).not.toHaveBeenCalled()
})

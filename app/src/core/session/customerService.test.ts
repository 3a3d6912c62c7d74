import { expect, test, vi } from 'vitest'
import { chooseSimulatedDevice, handedToDevice } from '@/platform/device'
import { alertNatively, toast } from '@/platform/feedback'
import { openPage } from '@/platform/pages'
import { popModalConfirm } from '../sheets'
import { naviToWechatClient } from './customerService'

vi.mock('../sheets', () => ({ popModalConfirm: vi.fn() }))
vi.mock('@/platform/feedback', () => ({ alertNatively: vi.fn(), toast: vi.fn() }))
vi.mock('@/platform/pages', () => ({ openPage: vi.fn() }))
const agree = () => vi.mocked(popModalConfirm).mock.lastCall?.[0].success?.({ confirm: true, index: 0 })

test('customer service answers in WeChat, or in the app where there is none, once the user agrees', async () => {
  naviToWechatClient('kf1')
  expect(alertNatively).not.toHaveBeenCalled()
  await agree()
  expect(alertNatively).toHaveBeenCalledWith('当前环境不支持微信操作!')
  expect(openPage).toHaveBeenCalledWith('/pagesE/client/client')

  chooseSimulatedDevice('?device=xiaomi')
  await agree()
  expect(handedToDevice).toEqual([
    { service: 'openCustomerServiceChat', payload: { corpid: '', url: expect.stringMatching(/\/kf1$/) } }
  ])
  expect(toast).toHaveBeenCalledTimes(1)
})

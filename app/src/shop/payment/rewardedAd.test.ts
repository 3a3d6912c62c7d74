import { beforeEach, expect, test, vi } from 'vitest'
import { toast } from '@/platform/feedback'
import { findService, type PhoneServices } from '@/platform/services'
import { useApp } from '@/store/app'
import { startWith } from '@/store/startWith'
import { showRewardedAd } from './rewardedAd'

vi.mock('@/platform/feedback', () => ({ toast: vi.fn(), showLoading: vi.fn(), hideLoading: vi.fn() }))
vi.mock('@/platform/services', () => ({ findService: vi.fn() }))

const units = { 'com.korvani.app': 'unit' }
const closes = (isEnded: boolean): PhoneServices['rewardedAd'] => ({
  load: () => Promise.resolve({ show: () => Promise.resolve({ isEnded }) })
})
const fails: PhoneServices['rewardedAd'] = { load: () => Promise.reject(new Error('no video')) }

beforeEach(() => {
  vi.clearAllMocks()
  vi.useFakeTimers({ toFake: ['Date'] })
})

test.each([
  ['watched to the end', closes(true), {}, '感谢你的支持～', 1],
  ['closed before', closes(false), {}, '唉，太可惜了～', 0],
  ['not to be had', fails, {}, '广告加载失败，直接跳过', 1],
  ['too soon after the last', closes(true), { adVideoTime: Date.now() - 2500 }, '看下次广告还需等待7秒', 0]
])('a video that is %s', async (_, service, device, told, rewards) => {
  vi.setSystemTime(Date.now())
  await startWith(device)
  if ('adVideoTime' in device) vi.setSystemTime((device.adVideoTime as number) + 2500)
  useApp().setAppId('com.korvani.app')
  vi.mocked(findService).mockResolvedValue(service)
  const onRewarded = vi.fn()
  await showRewardedAd(onRewarded, units)
  expect(toast).toHaveBeenLastCalledWith(told)
  expect(onRewarded).toHaveBeenCalledTimes(rewards)
})

test('without a unit for this build there is no video and no reward', async () => {
  await startWith()
  vi.mocked(findService).mockResolvedValue(closes(true))
  const onRewarded = vi.fn()
  await showRewardedAd(onRewarded, {})
  expect(toast).toHaveBeenLastCalledWith('广告设置出错，请反馈开发者')
  expect(onRewarded).not.toHaveBeenCalled()
})

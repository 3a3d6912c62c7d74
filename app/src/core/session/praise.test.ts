import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { chooseSimulatedDevice, handedToDevice } from '@/platform/device'
import { readStored, writeStored } from '@/platform/storage'
import { useApp } from '@/store/app'
import { useShow } from '@/store/server'
import { popModalConfirm } from '../sheets'
import { countTowardsPraise, tryPopPraise } from './praise'

vi.mock('../sheets', () => ({ popModalConfirm: vi.fn() }))
const asked = vi.mocked(popModalConfirm)
const day = 86_400_000

beforeEach(() => {
  vi.useFakeTimers({ now: 100 * day })
  setActivePinia(createPinia())
  useApp().setPlatform('ios')
  const show = useShow()
  show.updateShowInfo({ ...show.showInfo, showPraise: true })
  asked.mockClear()
})
afterEach(() => vi.useRealTimers())

test('the fourth opening asks, then every third, but never twice within three days', () => {
  const openings = Array.from({ length: 10 }, () => {
    countTowardsPraise('openings', 3)
    vi.advanceTimersByTime(2 * day)
    return asked.mock.calls.length
  })
  expect(openings).toEqual([0, 0, 0, 1, 1, 1, 2, 2, 2, 3])
  tryPopPraise()
  expect(asked).toHaveBeenCalledTimes(3)
})

test('who has rated is left alone for fifty days', async () => {
  await writeStored('pop-ios-praise', 0)
  chooseSimulatedDevice('?device=iphone')
  tryPopPraise()
  await asked.mock.lastCall?.[0].success?.({ confirm: true, index: 0 })
  expect(handedToDevice.at(-1)?.service).toBe('askForRating')
  expect(readStored('ios-praised')).toBe(100 * day)
  vi.advanceTimersByTime(49 * day)
  tryPopPraise()
  expect(asked).toHaveBeenCalledTimes(1)
  vi.advanceTimersByTime(2 * day)
  tryPopPraise()
  expect(asked).toHaveBeenCalledTimes(2)
})

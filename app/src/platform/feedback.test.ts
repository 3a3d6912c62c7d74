import { expect, test, vi } from 'vitest'
import { hideLoading, showLoading, toast } from './feedback'

const shown = () => [...document.querySelectorAll<HTMLElement>('.notice:not(.leaving)')]

test('what is told before it can be drawn is told in its order', async () => {
  showLoading('数据加载中')
  hideLoading()
  toast('没有网络')
  hideLoading()
  await vi.dynamicImportSettled()
  await vi.waitFor(() => {
    expect(shown().map(({ textContent, role }) => [role, textContent])).toEqual([['alert', '没有网络']])
  })
})

test('a question is asked also where what draws it does not come', async () => {
  vi.resetModules()
  vi.doMock('./notices', () => new Promise(() => undefined))
  vi.useFakeTimers()
  const asked = vi.spyOn(window, 'confirm').mockReturnValue(true)
  const { confirmNatively } = await import('./feedback')
  const answer = confirmNatively('加载失败，重新打开吗？')
  await vi.advanceTimersByTimeAsync(3000)
  expect(await answer).toBe(true)
  expect(asked).toHaveBeenCalledWith('加载失败，重新打开吗？')
  vi.useRealTimers()
})

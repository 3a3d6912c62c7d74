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

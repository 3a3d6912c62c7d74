import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { request } from '@/core/requests/request'
import { phoneId } from '@/core/session/phoneId'
import { useCodeForm } from './useCodeForm'

vi.mock('@/platform/pages', () => ({ onPageReady: (hook: () => unknown) => hook(), topPage: {} }))
vi.mock('@/platform/feedback', () => ({ showLoading: vi.fn(), hideLoading: vi.fn() }))
vi.mock('@/core/requests/request', () => ({ request: { get: vi.fn() } }))
afterEach(() => {
  vi.useRealTimers()
})
const phone_id = phoneId()

it('pays for each code with a picture of its own, and leaves a minute between two', async () => {
  vi.useFakeTimers()
  let pictures = 0
  vi.mocked(request.get).mockImplementation(() =>
    Promise.resolve({ code: 0, msg: '', data: { id: ++pictures, b64s: '' } as never })
  )
  let form!: ReturnType<typeof useCodeForm>
  const page = mount({ setup: () => ((form = useCodeForm()), () => null) })
  await flushPromises()

  const send = vi.fn().mockResolvedValueOnce({ code: 1 }).mockResolvedValue({ code: 0 })
  form.imgVerifyId.value = '1234'
  await form.sendCode(send)
  expect(send).toHaveBeenLastCalledWith({ captcha_id: 1, captcha_answer: '1234', phone_id })
  expect([form.imgVerifyId.value, form.timeCount.value]).toEqual(['', 0])

  form.imgVerifyId.value = '5678'
  await form.sendCode(send)
  expect(send).toHaveBeenLastCalledWith({ captcha_id: 2, captcha_answer: '5678', phone_id })
  expect([form.timeCount.value, pictures]).toEqual([60, 2])
  await vi.advanceTimersByTimeAsync(59_000)
  expect([form.timeCount.value, pictures]).toEqual([1, 2])
  await vi.advanceTimersByTimeAsync(1000)
  expect([form.timeCount.value, pictures]).toEqual([0, 3])
  page.unmount()
})

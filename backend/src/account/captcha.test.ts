import { afterEach, expect, test, vi } from 'vitest'
import { newCaptcha, solvesCaptcha } from './captcha'

// Stands behind the id and the digits alike.
vi.mock('node:crypto', () => ({ randomInt: () => 42 }))
afterEach(() => {
  vi.useRealTimers()
})

test('a captcha takes one answer, and not for ever', () => {
  vi.useFakeTimers()
  const answer = (text: string) => solvesCaptcha(42, text)

  const { b64s } = newCaptcha()
  expect(Buffer.from(b64s.replace('data:image/svg+xml;base64,', ''), 'base64').toString()).toMatch(/^<svg.*<\/svg>$/)
  expect([answer('0042'), answer('0042')]).toEqual([true, false])

  newCaptcha()
  expect([answer('0041'), answer('0042')]).toEqual([false, false])

  newCaptcha()
  vi.advanceTimersByTime(6 * 60_000)
  expect(answer('0042')).toBe(false)
})

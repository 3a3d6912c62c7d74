import { expect, test, vi } from 'vitest'
import { jsonBytes } from './json'

const jsonOf = (data: unknown) => Buffer.from(jsonBytes(data)).toString()

test.each([
  [{ code: 0, msg: '', data: null }],
  [["太阳 5°07'", '"quoted" \\ back', 'line\nbreak\u0000\u007f\u2028', '🌞 half \ud800', 'é']],
  [[0, -0, 7, 10, 99, 100, 999, 1000, 123456789, 1e9, 2 ** 53, -42, 1e21, NaN, Infinity]],
  [[0.1, -0.5, 359.999999, 0.000001, 1e-7, 0.1 + 0.2, 1 / 3, 10.25, 1000000.5, 999999999.999999, -1e-9]],
  [{ kept: [undefined, true, false, {}, []], left: undefined, 'a "key"': { 键: 1 } }]
])('writes what JSON.stringify writes: %j', (data) => {
  expect(jsonOf(data)).toBe(JSON.stringify(data))
})

test('numbers of every size come back as they were', () => {
  const numbers = Array.from({ length: 20_000 }, (_, index) => {
    const number = Math.sin(index) * 10 ** (index % 13)
    return index % 2 ? number : Math.trunc(number * 1e6) / 1e6
  })
  expect(jsonOf(numbers)).toBe(JSON.stringify(numbers))
})

test('data of any length has room', () => {
  const data = Array(30_000).fill({ name: '月亮', lng: 12.5, text: 'a\nb' })
  expect(jsonOf(data) === JSON.stringify(data)).toBe(true)
  expect(jsonOf([1])).toBe('[1]')
})

test('nothing is lost where the room ends', async () => {
  vi.resetModules()
  const { jsonBytes } = await import('./json')
  for (let length = 2 ** 20 - 80; length < 2 ** 20; length++) {
    const data = { text: 'x'.repeat(length), a_longer_name: 1, b: 2 }
    expect(Buffer.from(jsonBytes(data)).toString() === JSON.stringify(data), String(length)).toBe(true)
  }
})

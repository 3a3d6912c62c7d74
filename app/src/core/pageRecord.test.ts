import { expect, test, vi } from 'vitest'
import { json2urlStr, urlStr2Json } from './pageRecord'

test('a record comes back from an address as it was, read raw or already decoded', () => {
  const record = { name: '林晚舟 & 50%25=?#+', list: [{ sex: 1 }, null] }
  const text = json2urlStr(record)
  expect(text).toMatch(/^[\w%.!~*'()-]+$/)
  expect(urlStr2Json(text)).toEqual(record)
  expect(urlStr2Json(new URLSearchParams(`birth=${text}`).get('birth') ?? '')).toEqual(record)
})

test('a broken text gives nothing', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  expect(['%7B%2', '{"a":', ''].map(urlStr2Json)).toEqual([undefined, undefined, undefined])
  expect(warn).toHaveBeenCalledWith('urlStr2Json err', expect.any(URIError))
})

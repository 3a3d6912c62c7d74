import { expect, test } from 'vitest'
import { unpack } from '@/platform/pages/address'
import { json2urlStr } from './pageRecord'

test('a record comes back from a link as it was and leaves the address', () => {
  const record = { name: '林晚舟 & 50%25=?#+', list: [{ sex: 1 }, null] }
  const text = json2urlStr(record)
  expect(text).toMatch(/^[\w%.!~*'()-]+$/)
  expect(unpack(`/a/b?id=7&birth=${text}`)).toEqual({ url: '/a/b?id=7', records: { birth: record } })
  expect(unpack(`/a/b?birth=${text}`).url).toBe('/a/b')
})

test('texts and what cannot be read stay parameters', () => {
  for (const url of ['/a/b', '/a/b?name=%E6%98%9F&x=', '/a/b?birth=%7B%22a%22', '/a/b?n=12'])
    expect(unpack(url)).toEqual({ url, records: {} })
})

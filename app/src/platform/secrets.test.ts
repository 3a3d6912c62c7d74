import 'fake-indexeddb/auto'
import { IDBFactory } from 'fake-indexeddb'
import { openDB } from 'idb'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { onStorageProblem, openStorage, readStored, writeStored } from './storage'

const problems = vi.fn()

beforeEach(() => {
  globalThis.indexedDB = new IDBFactory()
  problems.mockClear()
  onStorageProblem(problems)
  vi.spyOn(console, 'warn').mockReturnValue()
})
afterEach(() => void vi.unstubAllGlobals())

const overPlainHttp = () => {
  const { getRandomValues } = crypto
  vi.stubGlobal('crypto', { getRandomValues: getRandomValues.bind(crypto) })
}

test.each([
  ['with the encryption of the browser', () => undefined],
  ['over plain http, where browsers have none', overPlainHttp]
])('a secret outlives a restart and lies sealed, %s', async (_, arrive) => {
  arrive()
  await openStorage()
  expect(await writeStored('loginInfo', { token: 'abc' }, { secret: true })).toBe(true)
  await openStorage()
  expect(readStored('loginInfo')).toEqual({ token: 'abc' })
  const kept = (await (await openDB('korvani')).get('secrets', 'loginInfo')) as { bytes: ArrayBuffer }
  expect(new TextDecoder().decode(kept.bytes)).not.toContain('abc')
  expect(problems).not.toHaveBeenCalled()
})

test('a secret that cannot be read is told of once, then dropped', async () => {
  await openStorage()
  await writeStored('loginInfo', { token: 'abc' }, { secret: true })
  await (await openDB('korvani')).delete('keys', 'sealing')
  for (const start of [1, 2]) {
    await openStorage()
    expect([start, readStored('loginInfo')]).toEqual([start, undefined])
  }
  expect(problems.mock.calls).toEqual([['sealed', 'loginInfo']])
})

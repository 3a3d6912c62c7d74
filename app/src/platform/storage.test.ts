import { openDB } from 'idb'
import { beforeEach, expect, test, vi } from 'vitest'
import { onStorageProblem, onStoredElsewhere, openStorage, readStored, writeStored } from './storage'

const problems = vi.fn()

beforeEach(async () => {
  await openStorage()
  onStorageProblem(problems)
})

const leave = () => dispatchEvent(new PageTransitionEvent('pagehide', { persisted: true }))
const comeBack = () => dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true }))

test('a start beside a window that writes for the first time finds each value under its own key', async () => {
  await writeStored('birth', 'held')
  const other = await openDB('korvani')
  const { getAllKeys } = IDBObjectStore.prototype
  vi.spyOn(IDBObjectStore.prototype, 'getAllKeys').mockImplementationOnce(function (this: IDBObjectStore) {
    void other.put('values', '"new"', 'a')
    return getAllKeys.call(this)
  })
  await openStorage()
  expect(readStored('birth')).toBe('held')
})

test('a page that is frozen in the midst of a write holds up nobody and writes when it returns', async () => {
  await writeStored('theme', 'light')
  const other = await openDB('korvani')
  const halfDone = writeStored('theme', 'dark')
  await Promise.resolve()
  leave()
  const late = writeStored('language', 'zh')
  await other.put('values', '"elsewhere"', 'place')
  expect(await other.get('values', 'theme')).toBe('"light"')

  const follow = vi.fn()
  onStoredElsewhere('place', follow)
  comeBack()
  expect(await Promise.all([halfDone, late])).toEqual([true, true])
  expect(await other.getAll('values')).toEqual(expect.arrayContaining(['"dark"', '"zh"']))
  await vi.waitFor(() => expect(follow).toHaveBeenCalled())
  expect(readStored('place')).toBe('elsewhere')
  expect(problems).not.toHaveBeenCalled()
})

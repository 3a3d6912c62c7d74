import { openDB } from 'idb'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import type { LoginInfo } from '@korvani/contract'
import { openStorage, storageSettled } from '@/platform/storage'
import { useLogin } from '@/store/server'
import { startWith } from '@/store/startWith'
import { onePress } from '../requests/onePress'
import { handDraftsOver, leaveDrafts, useDraft } from './useDraft'

const logIn = (id?: number) => useLogin().updateLoginInfo(id ? ({ token: `${id}`, user: { id } } as LoginInfo) : null)

async function startAnew() {
  await storageSettled()
  await openStorage()
  setActivePinia(createPinia())
  useLogin().getLoginInfo()
  handDraftsOver()
}

test('what is written waits for its writer and its subject through a restart, and shows to nobody else', async () => {
  await startWith()
  handDraftsOver()
  let subject = 'remark 1'
  const open = () => useDraft<string>(() => subject)
  open().value = '没有登录时写的'
  await startAnew()
  await logIn(7)
  expect(open().value).toBe('没有登录时写的')
  subject = 'remark 2'
  expect(open().value).toBeUndefined()
  subject = 'remark 1'

  // The server has ended the login.
  await logIn()
  expect(open().value).toBe('没有登录时写的')
  leaveDrafts()
  expect(open().value).toBeUndefined()
  await logIn(8)
  expect(open().value).toBeUndefined()
  await startAnew()
  await logIn(7)
  expect(open().value).toBe('没有登录时写的')
  open().value = undefined
  await startAnew()
  expect(open().value).toBeUndefined()
})

test('who logs out in another window takes along what they are writing in this one', async () => {
  await startWith()
  handDraftsOver()
  await logIn(7)
  const draft = useDraft<string>('wish')
  draft.value = '身体健康'
  await storageSettled()

  const other = new BroadcastChannel('korvani')
  const database = await openDB('korvani')
  await database.put('values', '0', 'draftWriter')
  other.postMessage({ key: 'draftWriter', place: 'values' })
  await vi.waitFor(() => expect(draft.value).toBeUndefined())
  other.close()
  database.close()
})

test('what somebody wrote goes out under the same press after a restart, until it is answered', async () => {
  await startWith()
  await logIn(7)
  const ids: string[] = []
  const send = (content: string, code?: number) =>
    onePress('wish')({ content }, ({ press_id }) => {
      ids.push(press_id)
      return code === undefined ? Promise.reject(new Error('no answer')) : Promise.resolve({ code })
    })
  await expect(send('身体健康')).rejects.toThrow()
  await startAnew()
  await send('身体健康', 0)
  await send('身体健康', 0)
  expect(ids.map((id) => ids.indexOf(id))).toEqual([0, 0, 2])
})

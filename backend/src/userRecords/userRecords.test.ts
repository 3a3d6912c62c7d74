import { expect, test } from 'vitest'
import type { CustomArabicPoint } from '@korvani/contract'
import { createUser, logIn } from '../account/users'
import { startTestBackend } from '../testBackend'

const backend = await startTestBackend()

/** As phones hold them: in their order, the edited ones marked. */
const listed = (...names: string[]) =>
  names.map((name, index) => {
    const [id = 0, edited] = [parseInt(name), name.includes('edited') ? 1 : 0]
    return { id, name, top: names.length - index, is_del: 0, is_local: 0, modified: edited } as CustomArabicPoint
  })

test('neither an order that was only kept nor an edit that comes again undoes what another phone did since', async () => {
  const { id, token: phone } = createUser(backend.db)
  const { token: tablet } = logIn(backend.db, id)
  const sync = async (token: string, ...names: string[]) => {
    const { data } = await backend.ask('/ArabicPoint/Sync', { list: listed(...names) }, token)
    return data.list.map(({ name }) => name)
  }
  await sync(phone, '1', '2', '3')
  await sync(tablet)
  expect(await sync(phone, '3', '1 edited', '2')).toEqual(['3', '1 edited', '2'])
  expect(await sync(tablet, '1', '2', '3')).toEqual(['3', '1 edited', '2'])

  await sync(tablet, '3', '1 edited there', '2')
  expect(await sync(phone, '3', '1 edited', '2')).toEqual(['3', '1 edited there', '2'])
  expect(await sync(phone, '3', '1 edited there', '2')).toEqual(['3', '1 edited there', '2'])
  expect(await sync(phone, '3', '1 edited anew', '2')).toEqual(['3', '1 edited anew', '2'])
})

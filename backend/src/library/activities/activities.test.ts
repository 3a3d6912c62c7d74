import { expect, test } from 'vitest'
import { createUser } from '../../account/users'
import { startTestBackend } from '../../test/backend'

const backend = await startTestBackend()

test('a user joins what is free, once, and nobody else with them', async () => {
  const [one, other] = [createUser(backend.db), createUser(backend.db)]
  expect(await backend.ask('/Activity/Buy', { id: 1 })).toMatchObject({ code: 401 })
  expect(await backend.ask('/Activity/Buy', { id: 2 }, one.token)).toMatchObject({ code: 1 })
  for (let times = 0; times < 2; times++) {
    expect(await backend.ask('/Activity/Buy', { id: 1 }, one.token)).toMatchObject({ code: 0 })
  }
  const joined = [one.token, other.token, undefined].map((token) => backend.ask('/Activity/Info', { id: 1 }, token))
  expect((await Promise.all(joined)).map(({ data }) => data.user_id)).toEqual([one.id, 0, 0])
})

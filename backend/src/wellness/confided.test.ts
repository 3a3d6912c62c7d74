import { expect, test } from 'vitest'
import { createUser } from '../account/users'
import { startTestBackend } from '../test/backend'

const backend = await startTestBackend()
const { ask, db } = backend
const page = { page: 1, num: 10 }

test('what somebody confides is found and deleted by nobody else', async () => {
  const [writer, other] = [createUser(db), createUser(db)]
  expect(await ask('/Energy/NewUserSecret', { content: '今天开会又没敢说话' })).toMatchObject({ code: 401 })
  for (const content of ['今天开会又没敢说话', '明天还有一个会']) {
    expect((await ask('/Energy/NewUserSecret', { content }, writer.token)).data.danger).toBe(false)
  }
  await ask('/Energy/NewUserWorry', { content: '睡不着', doll_id: 3 }, writer.token)

  const { list, total } = (await ask('/Energy/UserSecretList', page, writer.token)).data
  expect([total, list.map(({ content }) => content)]).toEqual([2, ['明天还有一个会', '今天开会又没敢说话']])
  const worries = (await ask('/Energy/UserWorryList', page, writer.token)).data
  expect(worries.list).toMatchObject([{ content: '睡不着', doll_icon: 'xingyuan', doll_name: '星愿娃娃' }])

  const id = list[0]?.id ?? 0
  expect((await ask('/Energy/UserSecretList', page, other.token)).data).toEqual({ list: [], total: 0 })
  expect(await ask('/Energy/DelUserSecret', { id }, other.token)).toMatchObject({ code: 1 })
  expect(await ask('/Energy/DelUserSecret', { id }, writer.token)).toMatchObject({ code: 0 })
  expect((await ask('/Energy/UserSecretList', page, writer.token)).data.total).toBe(1)
})

test('what is told again because no answer came is kept once', async () => {
  const { token } = createUser(db)
  const secret = { press_id: 'the-press-of-a-button', content: '听见了吗' }
  const words = [await ask('/Energy/NewUserSecret', secret, token), await ask('/Energy/NewUserSecret', secret, token)]
  expect(words[1]).toEqual(words[0])
  expect((await ask('/Energy/UserSecretList', page, token)).data.total).toBe(1)
})

test('somebody in danger is told where there is help', async () => {
  const { token } = createUser(db)
  const { data } = await ask('/Energy/NewUserSecret', { content: '我真的不想活了' }, token)
  expect([data.danger, data.word]).toEqual([true, expect.stringContaining('12356')])
  const worry = await ask('/Energy/NewUserWorry', { content: '他又動手打我了', doll_id: 1 }, token)
  expect(worry.data.word).toContain('110')
})

test('too long a text is refused, and so is a doll that there is not', async () => {
  const { token } = createUser(db)
  expect(await ask('/Energy/NewUserSecret', { content: '说'.repeat(201) }, token)).toMatchObject({ code: 1 })
  expect(await ask('/Energy/NewUserWorry', { content: '在吗', doll_id: 6 }, token)).toMatchObject({ code: 1 })
})

import { randomUUID } from 'node:crypto'
import { expect, test } from 'vitest'
import { createUser } from '../../account/users'
import { bookCoins } from '../../money/coins'
import { startTestBackend } from '../../test/backend'

const backend = await startTestBackend()
const balance = async (token: string) => (await backend.ask('/User/Info', {}, token)).data.user.coin_num

test('a course opens its lessons to whoever has bought it, once for each press and only once', async () => {
  const [one, other] = [createUser(backend.db), createUser(backend.db)]
  const course = (token?: string) => backend.ask('/Course/CourseInfo', { id: 1 }, token)
  const { price, list } = (await course()).data
  const paid = list.flatMap((chapter) => chapter.list).find((lesson) => lesson.type === 1)?.id ?? 0
  const read = (token?: string) => backend.ask('/Course/LessonInfo', { id: paid }, token)
  expect(await read(one.token)).toMatchObject({ code: 10032, data: 1 })

  const buy = (press_id: string) => backend.ask('/Course/Buy', { id: 1, press_id }, one.token)
  const before = await balance(one.token)
  if (before >= price) bookCoins(backend.db, one.id, 'report', -before)
  expect(await buy(randomUUID())).toMatchObject({ code: 1, msg: '星币不足' })
  bookCoins(backend.db, one.id, 'present', price * 3)
  const rich = await balance(one.token)
  const press = randomUUID()
  expect([(await buy(press)).code, (await buy(press)).code, (await buy(randomUUID())).code]).toEqual([0, 0, 1])
  expect(await balance(one.token)).toBe(rich - price)

  expect((await read(one.token)).data.content).toMatch(/^<p>/)
  expect([(await read(other.token)).code, (await read()).code]).toEqual([10032, 10032])
  expect([(await course(one.token)).data.user_id, (await course(other.token)).data.user_id]).toEqual([one.id, 0])
})

test('free lessons open to everybody, and one that nobody wrote leads home', async () => {
  expect((await backend.ask('/Course/LessonInfo', { id: 1 })).code).toBe(0)
  expect((await backend.ask('/Course/LessonInfo', { id: 999 })).code).toBe(10031)
})

test('a book club takes a free sign-up once', async () => {
  const { id, token } = createUser(backend.db)
  const join = () => backend.ask('/BookClub/Buy', { id: 3, press_id: randomUUID() }, token)
  expect([(await join()).code, (await join()).code]).toEqual([0, 1])
  const { list } = (await backend.ask('/BookClub/List', { page: 1, num: 10, search: '' }, token)).data
  expect(list.filter((club) => club.user_id === id).map((club) => club.id)).toEqual([3])
})

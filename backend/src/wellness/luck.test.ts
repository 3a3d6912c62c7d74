import { expect, test } from 'vitest'
import { createUser } from '../account/users'
import { startTestBackend } from '../test/backend'

const backend = await startTestBackend()
const today = { datetime: new Date().toISOString().slice(0, 10), time_zone: 0 }

test('the luck of the day is taken once, stands in the week of its taker and among those who took it', async () => {
  const taker = createUser(backend.db, { nick_name: '小满', avatar_url: '/moon.svg' })
  const { data: luck } = await backend.ask('/Energy/LuckToday', today, taker.token)
  expect(luck).toMatchObject({ user_id: 0 })
  expect(await backend.ask('/Energy/SetUserLuck', { id: luck.id })).toMatchObject({ code: 401 })
  for (let times = 0; times < 2; times++) {
    expect(await backend.ask('/Energy/SetUserLuck', { id: luck.id }, taker.token)).toMatchObject({ code: 0 })
  }

  const weekOf = async (token?: string) => (await backend.ask('/Energy/LuckRecentWeek', today, token)).data
  expect((await weekOf(taker.token)).dates.map(({ status }) => status)).toEqual([0, 0, 0, 0, 0, 0, 1])
  expect((await weekOf(taker.token)).dates[6]?.date).toBe(today.datetime)
  expect(await weekOf()).toMatchObject({ user_num: 1, dates: Array(7).fill({ status: 0 }) })

  expect((await backend.ask('/Energy/LuckToday', today, taker.token)).data.user_id).toBe(taker.id)
  const { data: takers } = await backend.ask('/Energy/LuckUserList', { mindful_luck_id: luck.id, page: 1, num: 10 })
  expect(takers).toMatchObject({ total: 1, list: [{ nick_name: '小满', avatar_url: '/moon.svg' }] })
})

test('a day that is over, or has not come yet, gives no more luck', async () => {
  const { token } = createUser(backend.db)
  const { data: luck } = await backend.ask('/Energy/LuckToday', today, token)
  for (const [id, msg] of [
    [luck.id - 3, expect.stringContaining('已经过了')],
    [luck.id + 3, expect.stringContaining('还没到')]
  ]) {
    expect(await backend.ask('/Energy/SetUserLuck', { id }, token)).toMatchObject({ code: 1, msg })
  }
})

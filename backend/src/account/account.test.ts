import { afterEach, expect, test, vi } from 'vitest'
import { startTestBackend } from '../test/backend'
import { createUser, logIn } from './users'

const backend = await startTestBackend()
afterEach(() => {
  vi.useRealTimers()
})

const signIn = { coin_type: 2 } as const
const share = { coin_type: 6 } as const

test('a login that is gone is told by 101 where the login is asked for, elsewhere by 401', async () => {
  for (const token of [undefined, 'stolen']) {
    expect(await backend.ask('/User/Info', {}, token)).toMatchObject({ code: 101, data: null })
    expect(await backend.ask('/User/CoinDaily', signIn, token)).toMatchObject({ code: 401, data: null })
  }
})

test('the record tells all that the app keeps, for each device with its own token', async () => {
  const user = createUser(backend.db, { nick_name: '小满', tel: '13800000000', asc: 7 })
  const other = logIn(backend.db, user.id)
  const insert = 'INSERT INTO vouchers (user_id, product_no, valid_until, used_at) VALUES (?, ?, ?, ?)'
  const later = Date.now() + 1e6
  backend.db.run(insert, user.id, 'diceA1', later, null)
  backend.db.run(insert, user.id, 'diceA1', later, 1)
  backend.db.run(insert, user.id, 'report500', later, null)
  backend.db.run(insert, user.id, 'report1800', later, null)
  backend.db.run(insert, user.id, 'tarotA1', Date.now() - 1, null)

  expect((await backend.ask('/User/Info', {}, other.token)).data).toEqual({
    token: other.token,
    user: {
      id: user.id,
      type: 0,
      nick_name: '小满',
      avatar_url: '',
      gender: 1,
      sun: 0,
      moon: 0,
      asc: 7,
      tel: '13800000000',
      email: '',
      wx_open_id: '',
      tt_open_id: '',
      invite_code: expect.stringMatching(/^[A-Z2-9]{8}$/),
      coin_num: 500
    },
    share_data: { left_num: 3, coin_num: 20 },
    sign_in_data: { is_signed: false, coin_num: 50 },
    member_ad: { is_member: false, valid_time_ts: 0 },
    user_data_product_nums: { diceA1: 1, report500: 1, report1800: 1, tarotA1: 0, tarotB1: 0 },
    report_voucher_num: 2,
    dice_voucher_num: 1
  })
  expect(JSON.stringify(backend.db.all('SELECT * FROM logins'))).not.toContain(user.token)
})

test('a sign-in earns once a day, shares three times, and the day begins at midnight in China', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-03-01T15:59:00Z') })
  const { token } = createUser(backend.db)
  const earn = (what: typeof signIn | typeof share) => backend.ask('/User/CoinDaily', what, token)

  expect((await earn(signIn)).data).toMatchObject({ user: { coin_num: 550 }, sign_in_data: { is_signed: true } })
  expect(await earn(signIn)).toMatchObject({ code: 1, msg: '今天已经签到过了，明天再来吧' })
  for (const left_num of [2, 1, 0]) expect((await earn(share)).data).toMatchObject({ share_data: { left_num } })
  expect((await earn(share)).code).toBe(1)

  vi.setSystemTime(new Date('2027-03-01T16:00:00Z'))
  expect((await earn(signIn)).data).toMatchObject({ user: { coin_num: 660 }, share_data: { left_num: 3 } })
})

import { createHash } from 'node:crypto'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Path } from '@korvani/contract'
import { startTestBackend } from '../testBackend'
import { codeSentTo } from './testLogins'

vi.mock('./captcha', () => ({
  newCaptcha: () => ({ id: 1, b64s: '' }),
  solvesCaptcha: (_db: unknown, _id: number, answer: string) => answer === 'seen'
}))
// Real ones take their time, which many guesses would multiply.
vi.mock('./secrets', () => {
  const hash = (secret: string) => createHash('sha256').update(secret).digest('hex')
  return {
    hashSecret: (secret: string) => Promise.resolve(hash(secret)),
    matchesSecret: (secret: string, held?: string) => Promise.resolve(hash(secret) === held)
  }
})

const { ask, db, dataDir, url } = await startTestBackend()
const terminal = vi.spyOn(console, 'log').mockImplementation(() => {})
const seen = { captcha_id: 1, captcha_answer: 'seen' }
const newcomer = { invite_code: '', app: 6 } as const
const tel = '13800000001'
const hour = 3_600_000

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-03-01T04:00:00Z') })
  for (const table of ['users', 'codes', 'daily_counts']) db.exec(`DELETE FROM ${table}`)
  terminal.mockClear()
})
afterEach(() => {
  vi.useRealTimers()
})

const later = (milliseconds: number) => vi.setSystemTime(Date.now() + milliseconds)
const send = (to = tel) => ask('/User/SendVerifyCode', { tel: to, ...seen })
const logIn = (code: string, to = tel, invite_code = '') =>
  ask('/User/Login', { tel: to, code, ...newcomer, invite_code })
const wrongFor = (code: string) => String((Number(code) + 1) % 10_000).padStart(4, '0')

async function register(to = tel, invite_code = '') {
  await send(to)
  return (await logIn(codeSentTo(dataDir, to), to, invite_code)).data
}

test('a number logs in with the code from the terminal: the first time it makes the account', async () => {
  expect(await ask('/User/SendVerifyCode', { tel, ...seen, captcha_answer: '0000' })).toMatchObject({ code: 1 })
  expect(terminal).not.toHaveBeenCalled()

  expect(await send()).toEqual({ code: 0, msg: '', data: null })
  const code = codeSentTo(dataDir, tel)
  expect(terminal).toHaveBeenCalledExactlyOnceWith(expect.stringContaining(code))
  const first = await logIn(code)
  expect(first.data).toMatchObject({
    user: { tel, coin_num: 500, avatar_url: expect.stringMatching(/^\/static\/app\/avatars\/\w+\.svg$/) }
  })
  expect((await logIn(code)).msg).toBe('没有可用的验证码，请重新获取')

  const again = await register()
  expect(again.user).toEqual(first.data.user)
  expect(again.token).not.toBe(first.data.token)
})

test('a code ends with a newer one, after an hour and with the fifth wrong guess', async () => {
  await send()
  const old = codeSentTo(dataDir, tel)
  do await send()
  while (codeSentTo(dataDir, tel) === old)
  expect(await logIn(old)).toMatchObject({ code: 1, msg: '验证码不对，请看最新收到的一条，还可以试4次' })
  later(hour)
  expect((await logIn(codeSentTo(dataDir, tel))).msg).toBe('没有可用的验证码，请重新获取')

  await send()
  const code = codeSentTo(dataDir, tel)
  // At once, as a program would.
  const guesses = await Promise.all(Array.from({ length: 8 }, () => logIn(wrongFor(code))))
  expect(guesses.filter(({ msg }) => msg.startsWith('验证码不对'))).toHaveLength(4)
  expect((await logIn(code)).msg).toBe('验证码输错了5次，已经作废，请重新获取')
  expect(db.all('SELECT * FROM users')).toEqual([])
})

test('a number gets ten codes an hour, a household twenty', async () => {
  const tenTimes = (to: (count: number) => string) =>
    Promise.all(Array.from({ length: 10 }, (_, count) => send(to(count)).then(({ code }) => code)))
  const allSent = Array<number>(10).fill(0)
  expect(await tenTimes(() => tel)).toEqual(allSent)
  expect((await send()).msg).toContain('10次')
  expect(await tenTimes((count) => `1390000000${count}`)).toEqual(allSent)
  expect((await send('13900000010')).msg).toContain('网络')
  expect(await sendFrom('203.0.113.7', '13900000010')).toMatchObject({ code: 0 })
  later(hour)
  expect(await send()).toMatchObject({ code: 0 })

  // One household again, whatever its long addresses end with.
  const long = (count: number) => sendFrom(`2001:db8:1:2:${count}::${count}`, `1370000000${count}`)
  expect((await Promise.all(Array.from({ length: 10 }, (_, count) => long(count)))).map(({ code }) => code)).toEqual(
    allSent
  )
  await Promise.all(Array.from({ length: 10 }, (_, count) => sendFrom('2001:db8:1:2::9', `1360000000${count}`)))
  expect((await long(0)).msg).toContain('网络')
  expect(await sendFrom('2001:db8:1:3::9', '13700000000')).toMatchObject({ code: 0 })
})

/** A server in front of this one names the household that asks. */
async function askFrom(address: string, path: Path, body: object) {
  const reply = await fetch(`${url}/backend/UserEnd${path}`, {
    method: 'POST',
    headers: { 'X-Forwarded-For': address },
    body: JSON.stringify(body)
  })
  return (await reply.json()) as { code: number; msg: string }
}
const sendFrom = (address: string, to: string) => askFrom(address, '/User/SendVerifyCode', { tel: to, ...seen })

test('who guesses at codes gets no more of them for a day, whomever they are for', async () => {
  for (const to of ['13800000001', '13800000002', '13800000003', '13800000004']) {
    expect(await send(to)).toMatchObject({ code: 0 })
    const wrong = wrongFor(codeSentTo(dataDir, to))
    await Promise.all(Array.from({ length: 5 }, () => logIn(wrong, to)))
    later(hour)
  }
  expect((await send('13800000006')).msg).toContain('明天')
  expect(await sendFrom('203.0.113.8', '13800000006')).toMatchObject({ code: 0 })
  later(24 * hour)
  expect(await send('13800000006')).toMatchObject({ code: 0 })
})

test('the guesses of a stranger keep nobody from their own code and password', async () => {
  const stranger = '203.0.113.9'
  const { token } = await register()
  await ask('/User/SetPassword', { password: 'moon in 7' }, token)
  for (let count = 0; count < 6; count++) {
    await send()
    const code = codeSentTo(dataDir, tel)
    const guess = (sent: string) => askFrom(stranger, '/User/Login', { tel, code: sent, ...newcomer })
    for (let left = 4; left > 0; left--) {
      if (count < 4) expect((await guess(wrongFor(code))).msg).toContain(`还可以试${left}次`)
    }
    await guess(wrongFor(code))
    // Too late for the stranger, who has no more guesses.
    expect(await guess(code)).toMatchObject({ code: 1 })
    expect(await logIn(code)).toMatchObject({ code: 0 })
  }

  const enter = (password: string) => ({ account: tel, password })
  for (let count = 0; count < 21; count++) await askFrom(stranger, '/User/LoginByPassword', enter('moon in 8'))
  expect((await askFrom(stranger, '/User/LoginByPassword', enter('moon in 7'))).msg).toContain('关闭一天')
  expect(await ask('/User/LoginByPassword', enter('moon in 7'))).toMatchObject({ code: 0 })
})

test('what was counted while the clock was ahead refuses nobody', async () => {
  const { token } = await register()
  await ask('/User/SetPassword', { password: 'moon in 7' }, token)
  const enter = (password: string) => ask('/User/LoginByPassword', { account: tel, password })
  const signIn = () => ask('/User/CoinDaily', { coin_type: 2 }, token)
  later(30 * 24 * hour)
  for (let count = 0; count < 10; count++) await send()
  for (let count = 0; count < 20; count++) await enter('moon in 8')
  expect([await send(), await enter('moon in 7')]).toMatchObject([{ code: 1 }, { code: 1 }])
  expect(await signIn()).toMatchObject({ code: 0 })

  later(-30 * 24 * hour)
  expect([await send(), await enter('moon in 7')]).toMatchObject([{ code: 0 }, { code: 0 }])
  expect([await signIn(), await signIn()]).toMatchObject([{ code: 0 }, { code: 1 }])
  expect(await logIn(codeSentTo(dataDir, tel))).toMatchObject({ code: 0 })
})

test('a new password ends the logins of those who knew the old one', async () => {
  const { token } = await register()
  const other = await register()
  const isIn = async (login: string) => (await ask('/User/Info', {}, login)).code === 0
  await ask('/User/SetPassword', { password: 'moon in 7' }, token)
  expect(await isIn(other.token)).toBe(true)
  await ask('/User/SetPassword', { password: 'moon in 8' }, token)
  expect([await isIn(token), await isIn(other.token)]).toEqual([true, false])
})

test('the same few passwords cannot be tried on everybody', async () => {
  const { token } = await register()
  await ask('/User/SetPassword', { password: 'moon in 7' }, token)
  const enter = (account: string, password = 'a1234567') => ask('/User/LoginByPassword', { account, password })
  for (let count = 0; count < 120; count++) expect(await enter(tel, 'moon in 7')).toMatchObject({ code: 0 })
  await Promise.all(Array.from({ length: 100 }, (_, count) => enter(String(13900000000 + count))))
  expect((await enter('13900000100')).msg).toContain('网络')
  expect((await enter(tel, 'moon in 7')).msg).toContain('网络')
})

test('where somebody logs in every day, the wrong passwords of yesterday are forgotten', async () => {
  const { token } = await register()
  await ask('/User/SetPassword', { password: 'moon in 7' }, token)
  const enter = (account: string, password: string) => ask('/User/LoginByPassword', { account, password })
  const mistakes = () =>
    Promise.all(Array.from({ length: 60 }, (_, count) => enter(String(13900000000 + count), 'a1234567')))
  await mistakes()
  later(12 * hour)
  expect(await enter(tel, 'moon in 7')).toMatchObject({ code: 0 })
  later(12 * hour)
  await mistakes()
  expect(await enter(tel, 'moon in 7')).toMatchObject({ code: 0 })
})

test('an invitation earns coins for both, once, and one that does not exist costs no code', async () => {
  const inviter = await register()
  const friend = '13800000002'
  await send(friend)
  const code = codeSentTo(dataDir, friend)
  expect((await logIn(code, friend, 'NOBODY00')).msg).toContain('邀请码')
  const written = inviter.user.invite_code.toLowerCase()
  expect((await logIn(code, friend, written)).data.user.coin_num).toBe(1000)
  expect((await register(friend, written)).user.coin_num).toBe(1000)
  const coinsOfInviter = async () => (await ask('/User/Info', {}, inviter.token)).data.user.coin_num
  expect(await coinsOfInviter()).toBe(1000)

  // Joining anew makes no new friend.
  await ask('/User/UnRegister', {}, (await register(friend)).token)
  await send(friend)
  const second = codeSentTo(dataDir, friend)
  expect((await logIn(second, friend, written)).msg).toContain('只有一次')
  expect((await logIn(second, friend)).data.user.coin_num).toBe(500)
  expect(await coinsOfInviter()).toBe(1000)
})

test('an e-mail address and a password lead into the account that they were bound to', async () => {
  const { token, user } = await register()
  const email = 'Xiao.Man@example.com'
  const bound = 'xiao.man@example.com'
  await ask('/User/SendBandEmailCode', { email, ...seen }, token)
  const code = codeSentTo(dataDir, bound)
  // Good for binding only, and for this user only.
  expect(await ask('/User/LoginByEmailCode', { email, code, ...newcomer })).toMatchObject({ code: 1 })
  const other = await register('13800000002')
  expect(await ask('/User/BandByEmailCode', { email, code, app: 6 }, other.token)).toMatchObject({ code: 1 })
  expect(await ask('/User/BandByEmailCode', { email, code, app: 6 }, token)).toMatchObject({ code: 0 })

  await ask('/User/SendBandEmailCode', { email, ...seen }, other.token)
  const second = { email, code: codeSentTo(dataDir, bound), app: 6 }
  expect((await ask('/User/BandByEmailCode', second, other.token)).msg).toContain('另一个账号')

  for (const password of ['short1', 'only-letters', '123456789']) {
    expect(await ask('/User/SetPassword', { password }, token)).toMatchObject({ code: 1 })
  }
  expect(await ask('/User/SetPassword', { password: 'moon in 7' }, token)).toMatchObject({ code: 0 })
  for (const account of [tel, email]) {
    const { data } = await ask('/User/LoginByPassword', { account, password: 'moon in 7' })
    expect(data.user).toMatchObject({ id: user.id, tel, email: bound })
  }
  const kept = ['users', 'passwords', 'codes', 'logins'].flatMap((table) => db.all(`SELECT * FROM ${table}`))
  expect(JSON.stringify(kept)).not.toContain('moon in 7')
})

test('twenty wrong passwords close that way in for a day, and no other', async () => {
  const { token } = await register()
  await ask('/User/SetPassword', { password: 'moon in 7' }, token)
  const enter = (password: string, account = tel) => ask('/User/LoginByPassword', { account, password })
  const nobody = '13800000009'
  const guesses = Array.from({ length: 20 }, () => Promise.all([enter('moon in 8'), enter('moon in 8', nobody)]))
  for (const [wrong, unknown] of await Promise.all(guesses)) {
    expect(wrong.msg).toMatch(/^账号或密码不对/)
    expect(unknown).toEqual(wrong)
  }
  expect((await enter('moon in 7')).msg).toContain('关闭一天')
  expect((await enter('moon in 7', nobody)).msg).toContain('关闭一天')
  expect((await register()).user.tel).toBe(tel)
  later(24 * hour)
  expect(await enter('moon in 7')).toMatchObject({ code: 0 })
})

test('an account ends with all that it holds, and its number is free', async () => {
  const { token, user } = await register()
  await ask('/User/SetPassword', { password: 'moon in 7' }, token)
  expect(await ask('/User/UnRegister', {}, token)).toMatchObject({ code: 0 })
  expect(await ask('/User/Info', {}, token)).toMatchObject({ code: 101 })
  expect(await ask('/User/UnRegister', {}, token)).toMatchObject({ code: 401 })
  for (const table of ['logins', 'passwords', 'coin_entries']) expect(db.all(`SELECT * FROM ${table}`)).toEqual([])
  expect((await register()).user.id).not.toBe(user.id)
})

test('the words of a phone company or another app are not taken on trust', async () => {
  const uni = { access_token: 'simulated', openid: '', ...newcomer }
  expect(await ask('/User/LoginUniVerify', uni)).toMatchObject({ code: 1 })
  const mini = { code: 'simulated', mini_app_id: '', mini_app_type: 1 } as const
  expect(await ask('/User/LoginAppCode4Mini', mini)).toMatchObject({ code: 1 })
})

import { once } from 'node:events'
import { chmodSync, statSync } from 'node:fs'
import { connect } from 'node:net'
import { setTimeout as pause } from 'node:timers/promises'
import { expect, test, vi } from 'vitest'
import { createUser } from './account/users'
import { startBackend } from './backend'
import { Database } from './core/database'
import { migrations } from './migrations'
import { askAt, startTestBackend, temporaryFolder } from './test/backend'

const backend = await startTestBackend()

const post = (path: string, body: string) => fetch(backend.url + path, { method: 'POST', body })

test('the doubled slash of the app and a single one lead to the same answer', async () => {
  for (const path of ['/backend/UserEnd//Pay/Payable', '/backend/UserEnd/Pay/Payable']) {
    const reply = await post(path, '{}')
    expect(await reply.json()).toMatchObject({ code: 0, data: { show_btn: true } })
  }
})

test.each([
  ['an unknown path', '/backend/UserEnd//No/Thing', '{}', { code: 404, msg: expect.stringContaining('/No/Thing') }],
  ['a name that every object has', '/backend/UserEnd/constructor', '{}', { code: 404 }],
  ['what is no JSON', '/backend/UserEnd//Activity/Info', '{"id":', { code: 1, msg: '请求的内容无法识别' }],
  [
    'what is nested without end',
    '/backend/UserEnd//Pay/Payable',
    `{"a":${'['.repeat(30_000)}${']'.repeat(30_000)}}`,
    { code: 1, msg: '请求的内容无法识别' }
  ],
  ['a body without its fields', '/backend/UserEnd//Activity/Info', 'null', { code: 1, msg: '请求有误：id' }],
  ['much from a stranger', '/backend/UserEnd//Birth/Sync', `{"list":[${'0,'.repeat(2e5)}0]}`, { code: 401 }],
  ['too much', '/backend/UserEnd//Activity/Info', 'x'.repeat(3e5), { code: 1, msg: '发送的内容太大' }]
])('%s is refused in an envelope', async (_, path, body, envelope) => {
  const reply = await post(path, body)
  expect(reply.status).toBe(200)
  expect(await reply.json()).toMatchObject({ ...envelope, data: null })
})

test('an answer that fails is reported without secrets, and the next one comes', async () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {})
  const { id, token } = createUser(backend.db)
  backend.db.exec('ALTER TABLE vouchers RENAME TO lost')
  expect(await backend.ask('/User/Info', {}, token)).toMatchObject({ code: 500, data: null })
  const marks = { Datetime: '1798761600', 'Log-Uuid': 'fa5cbe19983836707d2b587254cbca3a' }
  await fetch(`${backend.url}/backend/UserEnd//User/Info`, { headers: { ...marks, Authorization: `Bearer ${token}` } })
  backend.db.exec('ALTER TABLE lost RENAME TO vouchers')

  expect(await backend.ask('/User/Info', {}, token)).toMatchObject({ code: 0, data: { user: { id } } })
  expect(log.mock.calls.map(([told]) => told)).toEqual([
    '/User/Info failed, and it was not the app that asked:',
    '/User/Info failed:'
  ])
  expect(log.mock.calls.map(String).join()).not.toContain(token)
  log.mockRestore()
})

test('a server that starts on a full disk answers what only needs to be read', async () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {})
  const dataDir = temporaryFolder()
  const db = new Database(dataDir, migrations)
  db.exec("CREATE TRIGGER full BEFORE INSERT ON sync_pauses BEGIN SELECT raise(ABORT, 'disk is full'); END")
  db.close()
  const { url, stop } = await startBackend({ port: 0, dataDir })
  expect(await askAt(url)('/Wish/GetWishPage', { id: 0 })).toMatchObject({ code: 0 })
  expect(String(log.mock.calls[0])).toContain('disk is full')
  await stop()
  log.mockRestore()
})

const open = temporaryFolder()
chmodSync(open, 0o755)
const stopping = await startTestBackend({ dataDir: open })

test('nobody else on the machine reads the data', () => {
  expect(statSync(open).mode & 0o777).toBe(0o700)
})

test('a stop lets the open stream end, and waits for no connection that a browser keeps in reserve', async () => {
  await once(connect(Number(new URL(stopping.url).port)), 'connect')
  const reply = await fetch(`${stopping.url}/backend/UserEnd/AiTest/Stream`, { method: 'POST' })
  await pause(100)
  const [text] = await Promise.all([reply.text(), stopping.stop()])
  const pieces = text.split('\n').filter((line) => line.startsWith('data: '))
  expect(pieces.map((line) => JSON.parse(line.slice(6)).text).join('')).toMatch(/^今晚.*脚下。$/s)
  await expect(fetch(stopping.url)).rejects.toThrow()
})

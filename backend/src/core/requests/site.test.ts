import { mkdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { startTestBackend, temporaryFolder } from '../../test/backend'

const appDir = temporaryFolder()
mkdirSync(join(appDir, 'assets'))
writeFileSync(join(appDir, 'index.html'), '<title>Korvani</title>')
writeFileSync(join(appDir, 'assets/main-4f2a.js'), 'tell()\n'.repeat(1000))
const backend = await startTestBackend({ appDir })
const always = 'max-age=31536000, immutable'

test.each([
  ['the first page', '/', 200, 'no-cache', /^<title>Korvani/],
  ['the address of any page', '/pagesA/luck/luck?from=share', 200, 'no-cache', /^<title>Korvani/],
  ['a file named after its content', '/assets/main-4f2a.js', 200, always, /^tell\(\)/],
  ['a file of an older build', '/assets/main-0000.js', 404, null, /^404/],
  ['a picture', '/static/app/activities/moon-week.svg', 200, 'max-age=3600', /^<svg/],
  ['a file outside the pictures', '/static/app/..%2fpackage.json', 404, null, /^404/]
])('%s', async (_, path, status, cache, text) => {
  const reply = await fetch(backend.url + path)
  expect([reply.status, reply.headers.get('cache-control')]).toEqual([status, cache])
  expect(await reply.text()).toMatch(text)
})

test('a card is a small picture where it is shown small, else the drawing', async () => {
  const typeOf = async (query: string) => {
    const reply = await fetch(`${backend.url}/static/app/oss/tarot/skins2025/1/77.jpeg${query}`)
    return reply.headers.get('content-type')
  }
  expect(await typeOf('?x-oss-process=image/resize,w_100,limit_0')).toBe('image/webp')
  expect(await typeOf('?x-oss-process=image/resize,w_150,limit_0')).toBe('image/svg+xml; charset=utf-8')
  expect(await typeOf('')).toBe('image/svg+xml; charset=utf-8')
})

test.each(['/static/app/activities/moon-week.svg', '/', '/assets/main-4f2a.js'])(
  '%s is not sent again',
  async (path) => {
    const ask = (headers: Record<string, string>) =>
      fetch(backend.url + path, { headers: { 'Accept-Encoding': 'gzip', ...headers } })
    const tag = (await ask({})).headers.get('etag') ?? ''
    expect((await ask({ 'If-None-Match': tag })).status).toBe(304)
    expect((await ask({ 'If-None-Match': '"older"' })).status).toBe(200)
  }
)

test('long texts travel compressed', async () => {
  const compressed = await fetch(`${backend.url}/assets/main-4f2a.js`, { headers: { 'Accept-Encoding': 'gzip' } })
  expect(compressed.headers.get('content-encoding')).toBe('gzip')
})

test('the settings can forbid simulated phones', async () => {
  const dataDir = temporaryFolder()
  writeFileSync(join(dataDir, 'settings.yaml'), 'simulated_phone: false')
  const strict = await startTestBackend({ appDir, dataDir })
  const arrival = async ({ url }: { url: string }) =>
    (await fetch(`${url}/pagesA/luck/luck?a=1&device=iphone`)).url.slice(url.length)
  expect(await arrival(strict)).toBe('/pagesA/luck/luck?a=1')
  expect(await arrival(backend)).toContain('device=iphone')
})

import { readFileSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { expect, test } from '@playwright/test'

test.use({ serviceWorkers: 'allow' })

const worker = readFileSync(new URL('../app/service-worker.js', import.meta.url), 'utf8')

/** A build as small as can be: its page loads one script, which loads another when the page is tapped. */
const build = (name: string) => ({
  '/': `<script type="module" src="/assets/${name}.js"></script>`,
  [`/assets/${name}.js`]: `
    document.body.append('${name}')
    addEventListener('click', async () => document.body.append((await import('/assets/${name}-more.js')).default))
    navigator.serviceWorker.register('/sw.js')`,
  [`/assets/${name}-more.js`]: `export default ' and more of ${name}'`,
  '/sw.js': `const { build, files } = ${JSON.stringify({
    build: name,
    files: [`/assets/${name}.js`, `/assets/${name}-more.js`]
  })}\n${worker}`
})

test('a new build takes over at the next start and never mixes with the older one', async ({ context }) => {
  let files: Record<string, string> = build('first')
  const server = createServer(({ url = '' }, reply) => {
    const type = url === '/' ? 'text/html' : 'text/javascript'
    reply.writeHead(url in files ? 200 : 404, { 'Content-Type': type }).end(files[url])
  }).listen(0)
  const address = `http://localhost:${(server.address() as AddressInfo).port}/`

  const older = await context.newPage()
  await older.goto(address)
  await older.evaluate(() => navigator.serviceWorker.ready.then(() => undefined))
  await older.reload()

  files = build('second')
  const newer = await context.newPage()
  await newer.goto(address)
  await expect(newer.locator('body')).toHaveText('second')
  await older.click('body')
  await expect(older.locator('body')).toHaveText('first and more of first')

  await newer.evaluate(async () => {
    await (await navigator.serviceWorker.ready).update()
  })
  await newer.waitForFunction(async () => (await navigator.serviceWorker.ready).waiting)
  await older.close()
  await newer.close()
  const start = async () => {
    const page = await context.newPage()
    await page.goto(address)
    return page
  }
  const keptBuilds = async () => {
    const page = await start()
    const names = await page.evaluate(() => caches.keys())
    await page.close()
    return names
  }
  await expect.poll(keptBuilds, { intervals: [500] }).toEqual(['korvani-second'])

  server.close()
  server.closeAllConnections()
  const next = await start()
  await next.click('body')
  await expect(next.locator('body')).toHaveText('second and more of second')
})

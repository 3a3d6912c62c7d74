import { findBrowser } from './browser'
import { expect, pick, test } from './walk'

// By this name the server is another machine, for which browsers keep back many services over plain http.
test.use({ launchOptions: { ...findBrowser(), args: ['--host-resolver-rules=MAP home.test 127.0.0.1'] } })

test('from a phone in the same network the app runs and keeps what is chosen', async ({ page, backend }) => {
  await page.goto(`http://home.test:${new URL(backend.url).port}/pagesA/settings/settings`)
  expect(await page.evaluate(() => isSecureContext)).toBe(false)
  await pick(page, '主题模式', '深色')
  await page.reload()
  await expect(page.locator('html')).toHaveClass(/dark/)
})

test('the app can be put on the home screen', async ({ page }) => {
  await page.goto('/')
  const devtools = await page.context().newCDPSession(page)
  const { url, errors, data = '' } = await devtools.send('Page.getAppManifest')
  expect(errors).toEqual([])
  const { icons } = JSON.parse(data) as { icons: { src: string }[] }
  for (const { src } of icons) expect((await page.request.get(new URL(src, url).href)).ok(), src).toBe(true)
})

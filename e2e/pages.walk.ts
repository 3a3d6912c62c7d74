import type { Page } from '@playwright/test'
import type {} from '../app/src/core/developer'
import { expect, test } from './walk'

const home = '/pages/index/index?device=iphone'
const about = '/pagesA/about/about'
const privacy = '/pagesA/privacy/privacy'
const protocol = '/pagesA/protocol/protocol?from=about&name=%E6%98%9F'

/** A simulated phone gives the walks a hand on the app's pages. */
async function start(page: Page) {
  await page.goto(home)
  await page.waitForFunction(() => window.korvani?.topPage.value?.started)
}

const openPages = (page: Page) => page.evaluate(() => window.korvani?.pageStack.value.map(({ url }) => url))
const go = (page: Page, way: 'openPage' | 'replacePage' | 'relaunch' | 'switchTab', url: string) =>
  page.evaluate(([name, address]) => window.korvani?.[name](address), [way, url] as const)

test('every way forward and back finds the pages that were open', async ({ page }) => {
  const expectOpen = async (urls: string[]) => {
    await expect.poll(() => openPages(page)).toEqual(urls)
    await expect(page).toHaveURL(urls.at(-1) ?? '')
    await expect(page.locator('.page-frame:visible')).toHaveCount(1)
  }
  await start(page)
  await go(page, 'openPage', about)
  await go(page, 'openPage', privacy)
  await go(page, 'replacePage', protocol)
  await expectOpen([home, about, protocol])

  await page.goBack()
  await expectOpen([home, about])
  await page.goForward()
  await expectOpen([home, about, protocol])
  await page.reload()
  await expectOpen([home, about, protocol])
  await expect(page.getByRole('heading', { name: '用户使用协议' })).toBeVisible()
  await page.getByRole('button', { name: '返回' }).first().click()
  await expectOpen([home, about])

  await go(page, 'openPage', privacy)
  await page.evaluate(() => window.korvani?.goBack(2))
  await expectOpen([home])
  await go(page, 'openPage', about)
  await go(page, 'switchTab', '/pages/mine/mine')
  await expectOpen(['/pages/mine/mine'])
  await go(page, 'openPage', about)
  await go(page, 'relaunch', privacy)
  await expectOpen([privacy])
})

test('a link that is opened in a new window leads home from there', async ({ page }) => {
  await page.goto(privacy)
  await expect(page.getByRole('heading', { name: '隐私说明' })).toBeVisible()
  await page.getByRole('button', { name: '首页' }).first().click()
  await expect(page).toHaveURL('/pages/index/index')
})

test('a hasty double tap opens a page once', async ({ page }) => {
  await page.goto('/pages/mine/mine')
  await page.getByText('设置').dblclick()
  await expect(page.getByRole('heading', { name: '设置' })).toBeVisible()
  await page.goBack()
  await expect(page.getByText('我的').first()).toBeVisible()
  await expect(page).toHaveURL('/pages/mine/mine')
})

test('a page hears of its life in order', async ({ page }) => {
  await start(page)
  await go(page, 'openPage', about)
  await go(page, 'openPage', privacy)
  // After a reload the page below sleeps until someone returns to it, so its whole life can be listened to.
  await page.reload()
  await page.waitForFunction(() => window.korvani)
  const heard = await page.evaluate(async () => {
    const app = window.korvani
    const sleeper = app?.pageStack.value.at(-2)
    if (!app || !sleeper) return undefined
    const calls: string[] = []
    for (const name of ['load', 'show', 'ready', 'hide', 'unload'] as const) sleeper.on(name, () => calls.push(name))
    await app.goBack()
    await app.openPage('/pagesA/protocol/protocol')
    await app.goBack()
    await app.goBack()
    return calls
  })
  expect(heard).toEqual(['load', 'show', 'ready', 'hide', 'show', 'unload'])
})

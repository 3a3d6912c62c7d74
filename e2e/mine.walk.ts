import type { Page } from '@playwright/test'
import { logIn } from './account'
import type { Backend } from './backend'
import { onDevice } from './device'
import { appOf, expect, loseAnswer, test } from './walk'

const mine = '/pages/mine/mine'

const logInOnPhone = async (page: Page, { outbox }: Backend, tel: string) => {
  await page.goto(`${mine}?device=iphone`)
  await appOf(page)
  await logIn(page, outbox, tel)
  await page.goto(mine)
}
const tap = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click()

test('coming back and telling friends earns coins, each as often as the day allows', async ({ page, backend, tel }) => {
  await logInOnPhone(page, backend, tel)
  const balance = (coins: string) => expect(page.getByText(coins, { exact: true })).toBeVisible()
  // The first reply gets lost.
  await loseAnswer(page, '**/User/CoinDaily')
  await tap(page, '签到 去完成 奖励50星币')
  await expect(page.getByText('请求失败')).toBeVisible()
  await tap(page, '签到 去完成 奖励50星币')
  await balance('550')
  await tap(page, '签到 已完成')
  await expect(page.getByText('今日已签到')).toBeVisible()

  for (const left of [3, 2, 1]) await tap(page, `分享 去完成 奖励20星币，今日剩余${left}次`)
  await tap(page, '分享 已完成 奖励20星币，今日剩余0次')
  await expect(page.getByText('今日已不可领取')).toBeVisible()
  await balance('610')
  await page.reload()
  await balance('610')
  await tap(page, '刷新星币')
  await expect(page.getByText('星币已刷新')).toBeVisible()
})

test('a friend is greeted by the name of whoever invites them, whatever it holds', async ({
  page,
  browser,
  backend,
  tel
}) => {
  await page.goto(mine)
  await tap(page, '邀请好友填写档案')
  await expect(page.getByText('该功能需要登录后使用，是否登录？')).toBeVisible()

  await logInOnPhone(page, backend, tel)
  await tap(page, '编辑')
  await page.getByPlaceholder('输入昵称').fill('A&token=1#%小满')
  await tap(page, '保存')
  await tap(page, '邀请好友填写档案')
  const shared = async () =>
    (await appOf(page)).evaluate(({ handedToDevice }) => handedToDevice.find(({ service }) => service === 'share'))
  await expect.poll(shared).toBeTruthy()
  const { href } = (await shared())?.payload as { href: string }

  const friend = await (await browser.newContext()).newPage()
  await friend.goto(href)
  await expect(friend.getByText('你的朋友A&token=1#%小满邀请你:')).toBeVisible()
  await expect(friend.getByRole('heading', { name: '填写档案' })).toBeVisible()
})

test('a phone’s widget takes the birth that is chosen for it', async ({ page }) => {
  await page.goto(`${mine}?device=iphone`)
  await page.getByText('设置桌面小组件-生日').click()
  const set = page.getByRole('button', { name: '设置', exact: true })
  await set.click()
  await expect(page.getByText('请选择一个生日')).toBeVisible()
  const search = page.getByRole('textbox')
  const rows = page.getByRole('article')
  await search.fill('苏(')
  await expect(rows).toHaveCount(3)
  await search.press('Enter')
  await expect(rows).toHaveCount(0)
  await search.fill('苏')
  await search.press('Enter')
  await rows.getByRole('button').click()
  await set.click()
  await expect(page.getByText('设置完成')).toBeVisible()
  const handed = await (await appOf(page)).evaluate(({ handedToDevice }) => handedToDevice.at(-1))
  expect(handed).toMatchObject({ service: 'shareBirthSyncFunc', payload: { name: '苏半夏-示例', isDel: 0 } })
})

test('the mark of a device goes on with the twenty-first tap and off when that is agreed to', async ({ page }) => {
  await page.goto('/pagesA/about/about')
  const version = page.getByRole('button', { name: /^V/ })
  for (let taps = 0; taps < 20; taps++) await version.click()
  await expect(version).toHaveText(/^V[\d.]+$/)
  await version.click()
  await expect(version).toHaveText(/^V[\d.]+-ok$/)
  await expect.poll(() => onDevice(page, 'unlock')).toBe('true')
  await page.reload()
  await version.click()
  await tap(page, '确定')
  await expect(version).toHaveText(/^V[\d.]+$/)
  await tap(page, '用户服务协议')
  await expect(page.getByText('解读仅供娱乐和自我观察')).toBeVisible()
})

import type { Page } from '@playwright/test'
import { expect, test } from './walk'

const wheelOf = (page: Page) => page.getByRole('group', { name: '星盘' })

/** What stands on the wheel, in whatever order. */
const drawing = (page: Page) => wheelOf(page).innerHTML()

async function expectRedrawn(page: Page, before: string) {
  await expect.poll(() => drawing(page)).not.toBe(before)
  return drawing(page)
}

/** Turns wheels of the open sheet to these rows. */
async function pick(page: Page, ...rows: string[]) {
  for (const row of rows) await page.getByRole('option', { name: row, exact: true }).click()
  await page.getByRole('button', { name: '确定' }).click()
}

test('the wheel of a birth follows the way it is computed and drawn', async ({ page }) => {
  await page.goto('/')
  await page.getByRole('button', { name: '星盘' }).click()
  await expect(page.getByRole('heading', { name: '自己-示例' })).toBeVisible()
  await expect(page.getByText('双鱼座 · 2000-03-01')).toBeVisible()
  await expect(wheelOf(page)).toBeVisible()
  // The glyphs come in a file of their own.
  await page.waitForLoadState('networkidle')
  let drawn = await drawing(page)

  await page.getByRole('button', { name: 'Placidus' }).click()
  await pick(page, 'Whole整宫')
  await expect(page.getByRole('button', { name: 'Whole' })).toBeVisible()
  drawn = await expectRedrawn(page, drawn)

  await page.getByRole('button', { name: '现代' }).click()
  await expect(page.getByRole('button', { name: 'Alcabitus' })).toBeVisible()
  drawn = await expectRedrawn(page, drawn)

  await expect(wheelOf(page).getByText('日', { exact: true })).toHaveCount(0)
  await page.getByRole('button', { name: '样式' }).click()
  await pick(page, '文字')
  await expect(wheelOf(page).getByText('日', { exact: true }).first()).toBeVisible()
  drawn = await expectRedrawn(page, drawn)

  await page.getByRole('button', { name: '样式' }).click()
  await pick(page, '专业')
  drawn = await expectRedrawn(page, drawn)
  await page.reload()
  await expect.poll(() => drawing(page)).toBe(drawn)
})

test('what the server cannot compute it says, and another system of houses helps', async ({ page }) => {
  // The birth moves beyond the polar circle on its way.
  await page.route('**/Astro/ChartData*', (route) =>
    route.continue({ postData: { ...(route.request().postDataJSON() as object), lat: 78.2 } })
  )
  await page.goto('/pages/charts/charts')
  await expect(page.getByText('在这个纬度无法计算')).toBeVisible()
  await page.getByRole('button', { name: '更换宫制' }).click()
  await pick(page, 'Whole整宫')
  await expect(wheelOf(page)).toBeVisible()
})

test('a chart waits for its server to come back', async ({ page, backend }) => {
  await page.goto('/pages/charts/charts')
  await expect(wheelOf(page)).toBeVisible()
  await backend.stop()
  await page.getByRole('button', { name: '现代' }).click()
  await expect(page.getByText('请求失败')).toBeVisible()
  await backend.start()
  await page.getByRole('button', { name: '重试' }).click()
  await expect(wheelOf(page)).toBeVisible()
})

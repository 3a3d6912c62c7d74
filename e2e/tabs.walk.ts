import { expect, test } from './walk'

test('five tabs lead to their pages, which live on', async ({ page }) => {
  await page.goto('/')
  const bar = page.getByRole('navigation')
  for (const [tab, route] of Object.entries({
    星盘: 'pages/charts/charts',
    能量: 'pages/energy/energy',
    商城: 'pages/sku-index/sku-index',
    我的: 'pages/mine/mine',
    首页: 'pages/index/index'
  })) {
    await bar.getByRole('button', { name: tab }).click()
    await expect(page.locator(`[data-page="${route}"]`)).toBeVisible()
    await expect(bar.locator('[aria-current]')).toHaveText(tab)
  }
  await expect(page.locator('[data-page]')).toHaveCount(5)
})

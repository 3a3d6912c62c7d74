import { expect, test } from '../walk'

test('the chart on show opens as tables, whose names lead on and back', async ({ page }) => {
  await page.goto('/pages/charts/charts')
  await page.getByRole('group', { name: '星盘' }).waitFor()
  await page.getByRole('button', { name: '解析' }).click()
  await expect(page.getByRole('heading', { name: '本命盘解析' })).toBeVisible()
  const table = (title: string) =>
    page.locator('main section', { has: page.getByRole('heading', { name: title, exact: true }) })

  const dignities = table('先天黄道')
  await expect(dignities).not.toBeInViewport()
  await page.getByRole('tab', { name: '古典' }).click()
  await expect(dignities).toBeInViewport()
  await page.getByRole('tab', { name: '基本' }).click()
  await expect(table('十大行星')).toBeInViewport()

  const aspects = table('相位信息').getByRole('row')
  const few = await aspects.count()
  await page.getByRole('switch', { name: '全部星体' }).click()
  await expect.poll(() => aspects.count()).toBeGreaterThan(few)

  await table('宫主星').getByRole('button', { name: '第10宫' }).click()
  await expect(page).toHaveURL('/pagesC/lib/house?id=10')
  await page.goBack()
  await expect(table('宫主星')).toBeInViewport()
  await page.reload()
  await expect(page.getByRole('heading', { name: '本命盘解析' })).toBeVisible()
})

test('without a chart the tables lead back to the start', async ({ page }) => {
  await page.goto('/pagesA/chart-params/chart-params')
  await expect(page).toHaveURL('/pages/index/index')
})

test('the board beside a chart follows what is chosen for it, also after a new start', async ({ page }) => {
  await page.goto('/pages/charts/charts')
  await page.getByRole('button', { name: '专业参数插件' }).click()
  await expect(page.getByText('度数排序')).toBeVisible()

  await page.getByRole('tab', { name: '光线' }).click()
  const sentences = page.getByText('围攻').filter({ hasNotText: ':' })
  const byOrb = await sentences.allTextContents()
  await page.getByRole('button', { name: '围攻:相位容许度' }).click()
  await page.getByRole('option', { name: '固定5度' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect.poll(() => sentences.allTextContents()).not.toEqual(byOrb)

  await page.getByRole('tab', { name: '中点', exact: true }).click()
  await page.getByRole('button', { name: '中点:6基础星体' }).click()
  await page.getByRole('option', { name: '10主星' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByRole('heading', { name: '太阳' })).toBeVisible()
  await page.reload()
  await page.getByRole('tab', { name: '光线' }).click()
  await expect(page.getByRole('button', { name: '围攻:固定5度' })).toBeVisible()

  await page.getByRole('tab', { name: '映点' }).click()
  await expect(page.getByText('映点轴：90.00°')).toBeVisible()
})

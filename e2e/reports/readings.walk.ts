import { expect, home, test } from '../walk'

test('the day is read from the home page, with the days, months and years around it', async ({ page }) => {
  await page.goto(home)
  await page.getByRole('button', { name: '查看更多' }).first().click()
  const luck = page.locator('[data-page="pagesA/luck/luck"]')
  const overall = luck.locator('.word-card').first()
  await expect(overall).toContainText('整体分析')
  const today = String(await overall.textContent())
  await luck.getByRole('button', { name: '明日' }).click()
  await expect(overall).not.toHaveText(today)
  await expect(luck.getByText('行运·相位')).toBeVisible()
  const tomorrow = String(await overall.textContent())

  await luck.getByRole('tab', { name: '年运' }).click()
  await expect(overall).not.toHaveText(tomorrow)
  await expect(luck.getByText('行运·相位')).toBeHidden()
  await luck.getByRole('tab', { name: '日运' }).click()
  await expect(luck.getByRole('button', { name: '明日' })).toHaveAttribute('aria-pressed', 'true')
  await expect(overall).toHaveText(tomorrow)
})

test('the birth chart is read point by point, for whoever is chosen', async ({ page }) => {
  await page.goto('/pagesA/natal-info/natal-info')
  const all = page.locator('[data-page="pagesA/natal-info/natal-info"]')
  await all.getByRole('button', { name: /^婚神星水瓶/ }).click()
  const point = page.locator('[data-page="pagesA/natal-planet/natal-planet"]')
  await expect(point.getByRole('heading', { name: '婚神星水瓶' })).toBeVisible()
  await expect(point.getByRole('heading', { name: '婚神星的相位' })).toBeVisible()

  await point.getByRole('button', { name: '切换' }).click()
  await page.getByRole('button', { name: /苏半夏/ }).click()
  await page.getByRole('button', { name: '确定选择' }).click()
  await expect(point.getByRole('heading', { name: /^婚神星(?!水瓶).{2}$/ })).toBeVisible()
  await page.goBack()
  await expect(all.getByRole('button', { name: /^太阳处女/ })).toBeVisible()
})

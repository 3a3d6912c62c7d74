import { expect, pick, test } from './walk'

test('the look and the language that a person chooses hold at once and for good', async ({ page }) => {
  await page.goto('/')
  await page.getByRole('button', { name: '我的' }).click()
  await page.getByRole('button', { name: '设置' }).click()
  await expect(page.getByRole('heading', { name: '设置' })).toBeVisible()

  const chosen = page.getByRole('option', { selected: true })
  await page.getByRole('button', { name: '主题模式 跟随系统' }).click()
  await expect(chosen).toHaveText('跟随系统')
  await page.getByRole('option', { name: '深色' }).dragTo(chosen)
  await expect(chosen).toHaveText('深色')
  await page.getByRole('button', { name: '确定' }).click()

  await pick(page, '语言 简体中文', '繁體中文')

  const expectChoices = async () => {
    await expect(page.locator('html')).toHaveClass(/dark/)
    await expect(page.getByRole('heading', { name: '設置' })).toBeVisible()
    await expect(page.getByRole('button', { name: '主題模式 固定 - 深色' })).toBeVisible()
  }
  await expectChoices()
  await page.reload()
  await expectChoices()
})

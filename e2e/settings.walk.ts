import { expect, test } from './walk'

test('the look and the language that a person chooses hold at once and for good', async ({ page }) => {
  await page.goto('/')
  await page.getByRole('button', { name: '我的' }).click()
  await page.getByRole('button', { name: '设置' }).click()
  await expect(page.getByRole('heading', { name: '设置' })).toBeVisible()

  await page.getByRole('button', { name: '深色' }).click()
  await page.getByRole('button', { name: '繁體中文' }).click()
  const expectChoices = async () => {
    await expect(page.locator('html')).toHaveClass(/dark/)
    await expect(page.getByRole('heading', { name: '設置' })).toBeVisible()
  }
  await expectChoices()
  await page.reload()
  await expectChoices()
})

import { expect, test } from '../walk'

test('whatever is tapped on a wheel explains itself, one after the other', async ({ page }) => {
  await page.goto('/pages/charts/charts')
  const wheel = page.getByRole('group', { name: '星盘' })
  const card = page.getByRole('dialog', { name: '说明' })
  for (const [target, words] of [
    ['太阳', /落入\s*双鱼座 11°03'.*第 7 夫妻宫.*是第1宫的宫主星.*和\s*水星.*合相/s],
    ['月亮', /落入.*座/s],
    ['第8宫', /第8宫·疾厄宫\s*双鱼座/],
    ['冥王星', /冥王星/]
  ] as const) {
    await wheel.getByRole('button', { name: target, exact: true }).click()
    await expect(card).toContainText(words)
    await card.click()
    await expect(card).toBeHidden()
  }
  await wheel.getByRole('button', { name: '太阳', exact: true }).click()
  await expect(card).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(card).toBeHidden()
  await expect(wheel).toBeVisible()
})

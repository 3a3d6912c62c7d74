import { expect, test } from '../walk'

const vedic = '/pagesB/vedic-chart/vedic-chart'

test('a birth is seen in its divisions, from a planet and beside the sky', async ({ page }) => {
  await page.goto(vedic)
  const chart = page.getByRole('group', { name: '星盘' })
  const jupiter = chart.getByRole('button', { name: '木星' })
  await jupiter.click()
  await expect(jupiter).toHaveAttribute('aria-pressed', 'true')
  await expect(chart.locator('.seen')).toHaveCount(3)
  await chart.getByRole('button', { name: '上升' }).click()
  await expect(chart.locator('.seen')).toHaveCount(0)

  await page.getByRole('tab', { name: 'D9', exact: true }).click()
  await expect(page.getByRole('heading', { name: '婚姻、运气' })).toBeVisible()
  await page.getByRole('tab', { name: 'Transit' }).click()
  await expect(page.getByRole('region', { name: '天象信息' })).toBeVisible()
  await expect(jupiter).toBeVisible()
})

import { expect, test } from '../walk'

test('periods around a wheel tell themselves, and run as the user wants', async ({ page }) => {
  const wheel = page.getByRole('group', { name: '星盘' })
  const card = page.getByRole('dialog', { name: '说明' })
  const tell = async (period: string, words: RegExp) => {
    await wheel.getByRole('button', { name: period }).first().click()
    await expect(card).toContainText(words)
    await card.click()
  }

  await page.goto('/pages/charts/charts?currentTab=11')
  await tell('金星大运', /金星大运\s*日期\s*2010-03-01 - 2018-03-01\s*10岁 - 18岁/)
  await tell('金星小运', /太阳大运\s*金星小运.*1\.43岁 - 2\.86岁/s)

  await page.goto('/pages/charts/charts?currentTab=12')
  await tell('太阳流年', /2024-03-01 16:30 开始\s*2025-03-01 16:30 结束\s*24岁 - 25岁/)
  await page.getByRole('button', { name: '起点上升 逆时针' }).click()
  await page.getByRole('option', { name: '下降' }).click()
  await page.getByRole('option', { name: '顺时针' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByRole('button', { name: '起点下降 顺时针' })).toBeVisible()
  await tell('土星流年', /24岁 - 25岁/)
})

test('a step in time moves the periods around a wheel, and asks the server for nothing', async ({ page }) => {
  const asked: string[] = []
  page.on('request', (sent) => asked.push(...(/chartName=(\w+)/.exec(sent.url())?.slice(1) ?? [])))
  const wheel = page.getByRole('group', { name: '星盘' })
  await page.goto('/pages/charts/charts?currentTab=11')
  for (const kind of ['法达', '小限']) {
    await page.getByRole('tab', { name: kind }).click()
    await expect(wheel).toBeVisible()
    await expect(page.locator('[aria-busy=true]')).toHaveCount(0)
    const before = await wheel.innerHTML()
    await page.getByRole('button', { name: '间隔' }).click()
    await page.getByRole('option', { name: '一年' }).click()
    await page.getByRole('button', { name: '确定' }).click()
    await page.getByRole('button', { name: '前进' }).click()
    await expect.poll(() => wheel.innerHTML()).not.toBe(before)
  }
  expect(asked).toEqual(['firdaria', 'profection'])
})

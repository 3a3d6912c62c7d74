import type { Page } from '@playwright/test'
import { expect, test } from './walk'

const wheelOf = (page: Page) => page.getByRole('group', { name: '星盘' })

/** The outline of the second house: it begins elsewhere in every system. */
const secondHouse = (page: Page) => wheelOf(page).getByRole('button', { name: '第2宫' }).getAttribute('d')

/** Turns wheels of the open sheet to these rows. */
async function pick(page: Page, ...rows: string[]) {
  for (const row of rows) await page.getByRole('option', { name: row, exact: true }).click()
  await page.getByRole('button', { name: '确定' }).click()
}

test('the wheel of a birth follows the way it is computed and drawn', async ({ page }) => {
  const wheel = wheelOf(page)
  const sunInWords = wheel.getByText('日', { exact: true }).first()
  const degrees = wheel.getByText(/^\d+°$/).first()

  await page.goto('/')
  await page.getByRole('button', { name: '星盘' }).click()
  await expect(page.getByRole('heading', { name: '自己-示例' })).toBeVisible()
  await expect(page.getByText('双鱼座 · 2000-03-01')).toBeVisible()
  await expect(wheel).toBeVisible()

  const placidus = await secondHouse(page)
  await page.getByRole('button', { name: 'Placidus' }).click()
  await pick(page, 'Whole整宫')
  await expect(page.getByRole('button', { name: 'Whole' })).toBeVisible()
  await expect.poll(() => secondHouse(page)).not.toBe(placidus)

  const whole = await secondHouse(page)
  await page.getByRole('button', { name: '现代' }).click()
  await expect(page.getByRole('button', { name: 'Alcabitus' })).toBeVisible()
  await expect.poll(() => secondHouse(page)).not.toBe(whole)

  await expect(sunInWords).toBeHidden()
  await page.getByRole('button', { name: '样式', exact: true }).click()
  await pick(page, '文字')
  await expect(sunInWords).toBeVisible()

  await expect(degrees).toBeHidden()
  await page.getByRole('button', { name: '样式', exact: true }).click()
  await pick(page, '专业')
  await expect(degrees).toBeVisible()

  await page.reload()
  await expect(degrees).toBeVisible()
  await expect(sunInWords).toBeVisible()
  await expect(page.getByRole('button', { name: 'Alcabitus' })).toBeVisible()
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

test('the wheel shows what the page of its settings says', async ({ page }) => {
  const wheel = wheelOf(page)
  const wideSquare = page.getByRole('img', { name: "刑克 5°44'" })
  const openSettings = () => page.getByRole('button', { name: '星盘设置' }).click()

  await page.goto('/pages/charts/charts')
  await expect(wheel.getByRole('button', { name: '火星', exact: true })).toBeVisible()
  await page.getByRole('button', { name: '主要相位' }).click()
  await expect(wideSquare).toBeVisible()

  await openSettings()
  await expect(page.getByRole('heading', { name: '本命盘·现代设置' })).toBeVisible()
  await page.getByRole('button', { name: '火星' }).click()
  await page.getByRole('group', { name: '刑克 90°' }).getByRole('button', { name: '减小' }).click()
  await page.getByRole('switch', { name: '恒星' }).click()
  await page.getByRole('switch', { name: '星盘展示界' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(wideSquare).toBeHidden()
  await page.getByRole('button', { name: '星盘', exact: true }).first().click()

  const expectChoices = async () => {
    await expect(wheel.getByRole('button', { name: '火星界' }).first()).toBeVisible()
    await expect(wheel.getByRole('button', { name: '织女星' })).toBeVisible()
    await expect(wheel.getByRole('button', { name: '太阳', exact: true })).toBeVisible()
    await expect(wheel.getByRole('button', { name: '火星', exact: true })).toBeHidden()
  }
  await expectChoices()
  await page.reload()
  await expectChoices()

  // What is not confirmed is given up.
  await openSettings()
  await expect(page.getByRole('group', { name: '刑克 90°' })).toContainText('5.5°')
  await page.getByRole('button', { name: '太阳' }).click()
  await page.getByRole('button', { name: '返回' }).click()
  await expectChoices()
})

import type { Page } from '@playwright/test'
import { onDevice } from './device'
import { expect, pick, test } from './walk'

async function openSettings(page: Page) {
  await page.goto('/pagesA/settings/settings')
  await expect(page.getByRole('heading', { name: '设置' })).toBeVisible()
}

test('the first start brings three sample records', async ({ page }) => {
  await openSettings(page)
  const records = JSON.parse((await onDevice(page, 'birthInfoList')) ?? '[]') as { name: string }[]
  expect(records.map(({ name }) => name)).toEqual(['自己-示例', '程一舟-示例', '苏半夏-示例'])
})

test('records that cannot be read are told of and never written over', async ({ page }) => {
  await openSettings(page)
  const torn = (await onDevice(page, 'birthInfoList'))?.slice(0, -20) ?? ''
  await onDevice(page, 'birthInfoList', torn)
  await page.reload()
  await expect(page.getByText('部分本机数据已损坏')).toBeVisible()
  await pick(page, '主题模式', '深色')
  await expect(page.locator('html')).toHaveClass(/dark/)
  expect(await onDevice(page, 'birthInfoList')).toBe(torn)
})

test('a device that was cleared while the app ran keeps what is chosen after that', async ({ page }) => {
  await openSettings(page)
  await page.evaluate(
    () =>
      new Promise((resolve, reject) => {
        const clearing = indexedDB.deleteDatabase('korvani')
        clearing.onsuccess = resolve
        clearing.onblocked = reject
      })
  )
  await pick(page, '主题模式', '深色')
  await expect.poll(() => onDevice(page, 'themeType')).toBe('"dark"')
  await page.reload()
  await expect(page.locator('html')).toHaveClass(/dark/)
})

test('a full device is told of and keeps what it has', async ({ page }) => {
  await openSettings(page)
  await pick(page, '主题模式', '深色')
  await expect.poll(() => onDevice(page, 'themeType')).toBe('"dark"')
  await page.evaluate(() => {
    IDBObjectStore.prototype.put = () => {
      throw new DOMException('The device is full', 'QuotaExceededError')
    }
  })
  await pick(page, '主题模式', '浅色')
  await expect(page.getByText('本机存储空间已满')).toBeVisible()
  await expect(page.locator('html')).toHaveClass(/light/)
  await page.reload()
  await expect(page.locator('html')).toHaveClass(/dark/)
})

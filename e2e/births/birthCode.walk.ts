import type { ServerBirthInfo } from '@korvani/contract'
import { onDevice } from '../device'
import { appOf, expect, phone, test } from '../walk'

test.use({ permissions: ['clipboard-read', 'clipboard-write'] })

const home = { lat: 39.93, lng: 116.42, address: '北京,北京,东城' }
const friend: ServerBirthInfo = {
  ...{ id: 5, type: 0, name: '林晚舟', sex: 2, summer: 0, date: '1990-05-12', time: '08:30', birth_zone: -8, delta: 1 },
  ...home,
  ...{ lat_current: home.lat, lng_current: home.lng, address_current: home.address, zone_current: -8 },
  ...{ sun: 2, moon: 9, asc: 3, keywords: '', update_time: 1, is_local: 1, is_del: 0, is_top: false }
}

test('a birth that a friend copied into a chat is offered, added and shown', async ({ page }) => {
  await page.goto(phone)
  await (
    await appOf(page)
  ).evaluate(async ({ request }, record) => {
    const { data } = await request.post('/Birth/GetCodeString', record)
    await navigator.clipboard.writeText(data)
  }, friend)

  await onDevice(page, 'autoCopy', 'true')
  await page.reload()
  await expect(page.getByText('是否在本地添加复制的生日:林晚舟？')).toBeVisible()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('林晚舟的生日已经复制到你的生日列表，是否直接查看星盘？')).toBeVisible()
  await page.getByRole('button', { name: '确定' }).last().click()
  await expect(page.getByRole('heading', { name: '林晚舟' })).toBeVisible()
  await expect(page).toHaveURL('/pages/charts/charts')
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe('')
})

import { test } from './walk'
import { onDevice } from './device'
const out = '/tmp/wtmp/pics'
for (const type of [0, 1]) test('vedic' + type, async ({ page }) => {
  await page.goto('/pagesB/vedic-chart/vedic-chart')
  await page.waitForTimeout(1500)
  const s = await onDevice(page, 'vedicSettings')
  console.log(s?.slice(0, 900))
  if (type) {
    await onDevice(page, 'vedicSettings', JSON.stringify({ ...JSON.parse(s ?? '{}'), chartDisplayType: 1 }))
    await page.reload(); await page.waitForTimeout(1500)
  }
  await page.screenshot({ path: `${out}/vedic${type}.png` })
  await page.mouse.move(180, 500); await page.mouse.wheel(0, 500); await page.waitForTimeout(400)
  await page.screenshot({ path: `${out}/vedic${type}b.png` })
})

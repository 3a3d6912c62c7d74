import type { Page } from '@playwright/test'
import { expect } from '../walk'

/**
 * By the beginning of a row's name: where one sees what it changes; and how many options on a picker goes, or what is
 * typed. Without either the row is a switch.
 */
export type RowChanges = Record<string, readonly [seen: () => Promise<unknown>, to?: number | string]>

/** Changes rows of a page of settings on one visit. What each names has to look different afterwards. */
export async function changeRows(page: Page, open: string, changes: RowChanges) {
  const rows = Object.entries(changes)
  const before: unknown[] = []
  for (const [, [seen]] of rows) before.push(await seen())

  await page.getByRole('button', { name: open, exact: true }).click()
  const dialog = page.getByRole('dialog')
  for (const [label, [, to]] of rows) {
    if (to === undefined) {
      await page.getByRole('switch', { name: label }).click()
      continue
    }
    // A long value lies over the middle of the button.
    await page.locator(`button.whole[aria-label^="${label}"]`).press('Enter')
    if (typeof to === 'string') await dialog.getByRole('textbox').fill(to)
    else
      for (let step = 0; step < Math.abs(to); step++)
        await page.getByRole('listbox').press(to < 0 ? 'ArrowUp' : 'ArrowDown')
    await dialog.getByRole('button', { name: '确定' }).click()
    await dialog.waitFor({ state: 'hidden' })
  }
  await page.getByRole('main').getByRole('button', { name: '确定' }).click()
  for (const [index, [label, [seen]]] of rows.entries()) await expect.poll(seen, label).not.toEqual(before[index])
}

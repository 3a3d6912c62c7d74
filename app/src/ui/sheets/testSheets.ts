import { mount, type VueWrapper } from '@vue/test-utils'
import { createPinia } from 'pinia'
import { afterEach, beforeEach, expect, vi } from 'vitest'
import { h, nextTick } from 'vue'
import { addTemplateHelpers } from '@/core/templateHelpers'
import { createPageRouter, PageStack, relaunch, type Page } from '@/platform/pages'
import SheetHost from './SheetHost.vue'

/** Every test of the file gets an empty page that can show sheets. */
export function showSheetsOnPage() {
  const load = () => Promise.resolve({ default: { render: () => null } })
  let app: VueWrapper
  beforeEach(async () => {
    const router = createPageRouter([{ path: 'home', tab: 0, load }], 'home')
    app = mount(PageStack, {
      attachTo: document.body,
      global: { plugins: [router, createPinia(), { install: addTemplateHelpers }] },
      slots: { over: ({ page }: { page: Page }) => h(SheetHost, { page }) }
    })
    await relaunch('home')
  })
  afterEach(() => {
    app.unmount()
  })
}

export async function open(pop: () => unknown) {
  pop()
  await vi.dynamicImportSettled()
  await nextTick()
}

const inSheet = (selector: string) => [...document.querySelectorAll<HTMLElement>(`.sheet:not(.leaving) ${selector}`)]
/** Without the gaps between its pieces. */
export const sheetText = () => inSheet('.sheet-panel')[0]?.textContent?.replace(/\s/g, '') ?? ''

/** Taps a button or a row of that text; with `wheel` a row of that wheel. */
export async function press(text: string, wheel?: number) {
  const within = wheel === undefined ? inSheet(':is(button, [role=option])') : rowsOf(wheel)
  const found = within.find((each) => each.textContent?.trim() === text)
  expect(found, text).toBeDefined()
  found?.click()
  await nextTick()
}

const rowsOf = (wheel: number) => [...(inSheet('.wheel')[wheel]?.querySelectorAll<HTMLElement>('[role=option]') ?? [])]
export const rows = (wheel: number) => rowsOf(wheel).map(({ textContent }) => textContent)
/** What the wheels stand at, or roll to. */
export const chosen = () => inSheet('.wheel [aria-selected=true]').map(({ textContent }) => textContent)

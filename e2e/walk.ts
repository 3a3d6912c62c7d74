import { test as base, type JSHandle, type Page } from '@playwright/test'
import type { DeveloperHandle } from '../app/src/core/developer'
import { startBackend, type Backend } from './backend'

export { expect } from '@playwright/test'

/** A walk through the app. Each has a backend of its own, whose database is empty. */
export const test = base.extend<{ backend: Backend }>({
  backend: async ({}, use, info) => {
    const backend = await startBackend(info.outputPath('data'))
    await use(backend)
    await backend.stop()
  },
  baseURL: async ({ backend }, use) => {
    await use(backend.url)
  }
})

/** Where a walk starts that needs the app's own functions: a simulated phone hands them out. */
export const phone = '/pages/index/index?device=iphone'

/** The app's own functions, once its first page stands; they go when the browser loads anew. */
export const appOf = (page: Page) =>
  page.waitForFunction(() => window.korvani?.topPage.value?.started && window.korvani) as Promise<
    JSHandle<DeveloperHandle>
  >

import { test as base } from '@playwright/test'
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

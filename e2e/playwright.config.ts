import { defineConfig } from '@playwright/test'
import { findBrowser } from './browser'

export default defineConfig({
  testDir: '.',
  testMatch: '*.walk.ts',
  fullyParallel: true,
  // Walks often wait, for an animation or for what is sent after a pause.
  workers: '75%',
  forbidOnly: Boolean(process.env['CI']),
  reporter: process.env['CI'] ? 'dot' : 'list',
  // What fails twice is a fault. What fails once on a shared machine is named as flaky, and no less to be looked at.
  retries: process.env['CI'] ? 1 : 0,
  // Each step has a limit of its own. A busy machine needs long for many steps, and that is no fault.
  timeout: 120_000,
  expect: { timeout: 10_000 },
  use: {
    actionTimeout: 10_000,
    launchOptions: findBrowser(),
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    serviceWorkers: 'block',
    screenshot: 'only-on-failure'
  }
})

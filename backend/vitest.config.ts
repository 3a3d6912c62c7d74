import { defineConfig } from 'vitest/config'

export default defineConfig({
  test: {
    name: 'backend',
    include: ['src/**/*.test.ts'],
    env: { TZ: 'Asia/Shanghai' },
    // Passwords take work on purpose and some tests ask for hundreds of charts, which lasts on a busy machine.
    testTimeout: 120_000
  }
})

/*
 * Lets one Vitest run cover three projects, listed by path relative to the root.
 */
import { defineConfig } from 'vitest/config'

export default defineConfig({ test: { projects: ['app', 'backend', 'e2e'] } })

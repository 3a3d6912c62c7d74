import { vi } from 'vitest'

// What follows the first picture on a screen has nothing to wait for here.
vi.mock('@/platform/painted', () => ({ painted: () => Promise.resolve() }))

import 'fake-indexeddb/auto'
import { afterAll } from 'vitest'

/** The tests' browser lays nothing out, so nothing ever changes its size there. */
globalThis.ResizeObserver ??= class {
  observe() {}
  unobserve() {}
  disconnect() {}
}

// What is still to happen when the tests of a file are over would find no browser any more.
const begin = globalThis.setTimeout
const begun = new Set<ReturnType<typeof begin>>()
globalThis.setTimeout = Object.assign((...asked: Parameters<typeof begin>) => {
  const timer = begin(...asked)
  begun.add(timer)
  return timer
}, begin)
afterAll(() => {
  for (const timer of begun) clearTimeout(timer)
})

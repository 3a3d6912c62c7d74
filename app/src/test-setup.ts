import 'fake-indexeddb/auto'

/** The tests' browser lays nothing out, so nothing ever changes its size there. */
globalThis.ResizeObserver ??= class {
  observe() {}
  unobserve() {}
  disconnect() {}
}

import { IDBFactory } from 'fake-indexeddb'
import { createPinia, setActivePinia } from 'pinia'
import { openStorage, writeStored } from '@/platform/storage'

/** For tests: the app has just started on a device that holds these values and nothing else. */
export async function startWith(values: Record<string, unknown> = {}) {
  globalThis.indexedDB = new IDBFactory()
  await openStorage()
  for (const [key, value] of Object.entries(values)) await writeStored(key, value)
  setActivePinia(createPinia())
}

import { openDB, type IDBPDatabase } from 'idb'

/**
 * The device's key-value storage: IndexedDB with a copy in memory. The copy is filled once, before the app
 * mounts, so reads are immediate; writes go to both and keep their order. Values are kept as JSON text: a
 * read gives a fresh copy and a later change of the value that was written changes nothing here.
 */

interface Sealed {
  iv: Uint8Array<ArrayBuffer>
  bytes: ArrayBuffer
}

export type StorageProblem = 'unavailable' | 'full' | 'failed' | 'damaged'
type ProblemListener = (problem: StorageProblem, key: string) => void

const databaseName = 'korvani'
const memory = new Map<string, string>()
const damagedKeys = new Set<string>()
let database: IDBPDatabase | undefined
let sealingKey: CryptoKey | undefined
let pending: Promise<unknown> = Promise.resolve()
let listener: ProblemListener | undefined
const unheard: Parameters<ProblemListener>[] = []

/** Fills the copy in memory. Without IndexedDB the app runs on, keeps its state in memory and says so. */
export async function openStorage() {
  memory.clear()
  damagedKeys.clear()
  try {
    database = await openDB(databaseName, 1, {
      upgrade(db) {
        for (const store of ['values', 'secrets', 'keys', 'damaged']) db.createObjectStore(store)
      }
    })
    const [keys, values] = await Promise.all([database.getAllKeys('values'), database.getAll('values')])
    keys.forEach((key, index) => memory.set(String(key), String(values[index])))
    await openSecrets(database)
  } catch (error) {
    // What could not be read must not be written over.
    database = undefined
    console.warn('storage cannot be opened', error)
    report('unavailable', '')
  }
}

/** Problems met before anyone listens are told to the first who does. */
export function onStorageProblem(handler: ProblemListener) {
  listener = handler
  for (const problem of unheard.splice(0)) handler(...problem)
}

function report(problem: StorageProblem, key: string) {
  if (listener) listener(problem, key)
  else unheard.push([problem, key])
}

/**
 * The stored value, or undefined when there is none. A value that cannot be read, or that `fits` refuses,
 * is set aside, so that the next write does not destroy it, and reads as missing.
 */
export function readStored<T>(key: string, fits: (value: unknown) => boolean = () => true): T | undefined {
  const text = memory.get(key)
  if (text === undefined || damagedKeys.has(key)) return undefined
  const value = parse(text)
  if (value !== undefined && fits(value)) return value as T
  setAside(key, text)
  return undefined
}

export const hasStored = (key: string) => memory.has(key)

/** Resolves when the value has reached the device; false when it could not be kept there. */
export function writeStored(key: string, value: unknown, options: { secret?: boolean } = {}): Promise<boolean> {
  const text = JSON.stringify(value ?? null)
  memory.set(key, text)
  damagedKeys.delete(key)
  if (!database) return Promise.resolve(false)
  const written = (options.secret ? writeSecret(database, key, text) : database.put('values', text, key)).then(
    () => true,
    (error: unknown) => {
      console.warn('storage write failed', key, error)
      report(error instanceof DOMException && error.name === 'QuotaExceededError' ? 'full' : 'failed', key)
      return false
    }
  )
  pending = Promise.all([pending, written])
  return written
}

/** Waits until everything written so far has reached the device. */
export const storageSettled = () => pending

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

function setAside(key: string, text: string) {
  damagedKeys.add(key)
  void database?.put('damaged', text, `${key} ${new Date().toISOString()}`).catch((error: unknown) => {
    console.warn('a damaged value could not be set aside', key, error)
  })
  report('damaged', key)
}

// Secrets lie encrypted under a key that the browser never hands out.

async function openSecrets(db: IDBPDatabase) {
  const [keys, sealed] = await Promise.all([db.getAllKeys('secrets'), db.getAll('secrets') as Promise<Sealed[]>])
  if (!keys.length) return
  const key = await getSealingKey(db)
  await Promise.all(
    sealed.map(async ({ iv, bytes }, index) => {
      const name = String(keys[index])
      try {
        const plain = await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key, bytes)
        memory.set(name, new TextDecoder().decode(plain))
      } catch (error) {
        console.warn('a secret could not be opened', name, error)
        report('damaged', name)
      }
    })
  )
}

let secretWrites: Promise<void> = Promise.resolve()

/** Encrypting takes a moment, so secrets wait for each other to keep their order. */
function writeSecret(db: IDBPDatabase, name: string, text: string) {
  const write = async () => {
    const key = await getSealingKey(db)
    const iv = crypto.getRandomValues(new Uint8Array(12))
    const bytes = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, new TextEncoder().encode(text))
    await db.put('secrets', { iv, bytes } satisfies Sealed, name)
  }
  const written = secretWrites.then(write)
  secretWrites = written.catch(() => undefined)
  return written
}

async function getSealingKey(db: IDBPDatabase) {
  sealingKey ??= (await db.get('keys', 'sealing')) as CryptoKey | undefined
  if (!sealingKey) {
    sealingKey = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
    await db.put('keys', sealingKey, 'sealing')
  }
  return sealingKey
}

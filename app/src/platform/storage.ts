import type { IDBPDatabase } from 'idb'
import { connect, letGo } from './database'
import { reconciled } from './reconciled'
import { prepareSealing, seal, unseal, type Sealed } from './secrets'

/**
 * The device's key-value storage: IndexedDB with a copy in memory. The copy is filled once, before the app
 * mounts, so reads are immediate; writes go to both and keep their order. Values are kept as JSON text: a
 * read gives a fresh copy and a later change of the value that was written changes nothing here. What another
 * window of the app writes is followed, and what both write in the same moment becomes one.
 */

export type StorageProblem = 'unavailable' | 'full' | 'failed' | 'damaged' | 'sealed'
type ProblemListener = (problem: StorageProblem, key: string) => void

const memory = new Map<string, string>()
/** What the device held when this window last looked. Where the copy in memory differs, it is still to be written. */
const onDevice = new Map<string, string>()
const damagedKeys = new Set<string>()
/** None when the device has no storage for the app. */
let connection: Promise<IDBPDatabase> | undefined
let pending: Promise<unknown> = Promise.resolve()
let listener: ProblemListener | undefined
const unheard: Parameters<ProblemListener>[] = []

/** Milliseconds after which a storage that gives no answer counts as missing. */
const patience = 5000

/** Fills the copy in memory. Without IndexedDB the app runs on, keeps its state in memory and says so. */
export async function openStorage() {
  memory.clear()
  onDevice.clear()
  damagedKeys.clear()
  void prepareSealing()
  try {
    connection = connect()
    await answerOf(connection)
    await answerOf(readAll())
  } catch (error) {
    // What could not be read must not be written over.
    connection = undefined
    console.warn('storage cannot be opened', error)
    report('unavailable', '')
  }
}

/**
 * Answers with the keys of what this window did not know. Keys and values are those of one moment, since other windows
 * write too.
 */
async function readAll(): Promise<string[]> {
  const used = connection
  const database = await used
  if (!database) return []
  try {
    const { store } = database.transaction('values')
    const [keys, values] = await Promise.all([store.getAllKeys(), store.getAll()])
    const secrets = (await database.getAllKeys('secrets')).map(String)
    const before = secrets.map((key) => memory.get(key))
    await Promise.all(secrets.map((key) => readAgain(key, 'secrets')))
    return [
      ...keys.map(String).filter((key, index) => meet(key, String(values[index]))),
      ...secrets.filter((key, index) => memory.get(key) !== before[index])
    ]
  } catch (error) {
    if (connection === used) throw error
    return readAll()
  }
}

function answerOf<Result>(asked: Promise<Result>) {
  let timer: ReturnType<typeof setTimeout>
  const silence = new Promise<never>((_, fail) => {
    timer = setTimeout(() => fail(new Error('no answer')), patience)
  })
  return Promise.race([asked, silence]).finally(() => clearTimeout(timer))
}

/** A page that is left lets go of the database. What was still to be written waits for its return. */
addEventListener('pagehide', ({ persisted }) => {
  if (!persisted || !connection) return
  void letGo(connection).catch(console.warn)
  connection = new Promise((resolve) => {
    addEventListener('pageshow', () => resolve(connect()), { once: true })
  })
  void connection.then(catchUp).catch(console.warn)
})

async function catchUp() {
  await pending
  for (const key of await readAll()) tellFollowers(key)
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
  damagedKeys.add(key)
  void setAside(key, text)
  return undefined
}

export const hasStored = (key: string) => memory.has(key)

/** Resolves when the value has reached the device; false when it could not be kept there. */
export function writeStored(key: string, value: unknown, options: { secret?: boolean } = {}): Promise<boolean> {
  memory.set(key, JSON.stringify(value ?? null))
  damagedKeys.delete(key)
  const written = connection ? keep(key, options.secret ? 'secrets' : 'values') : Promise.resolve(false)
  pending = Promise.all([pending, written])
  return written
}

/**
 * Asks the browser to keep what lies here: some clear a site that was not visited for a week. Some ask the user in turn, so
 * this is for whoever has something to lose.
 */
export async function stayOnDevice() {
  // Missing over plain http and on older phones.
  const device = navigator.storage as Partial<StorageManager> | undefined
  await device?.persist?.().catch(console.warn)
}

/** Waits until everything written so far has reached the device. */
export const storageSettled = () => pending

type Place = 'values' | 'secrets'

async function keep(key: string, place: Place) {
  const used = connection
  try {
    await put(key, place).catch((error: unknown) => {
      if (isFull(error) || !(error instanceof DOMException)) throw error
      // Phones cut the connection of an app that was in the background.
      if (connection === used) connection = connect()
      return put(key, place)
    })
    windows.postMessage({ key, place })
    return true
  } catch (error) {
    console.warn('storage write failed', key, error)
    report(isFull(error) ? 'full' : 'failed', key)
    return false
  }
}

const isFull = (error: unknown) => error instanceof DOMException && error.name === 'QuotaExceededError'

async function put(key: string, place: Place) {
  const database = await connection
  if (!database) return
  if (place === 'secrets') return putSecret(database, key)
  const change = database.transaction('values', 'readwrite')
  const held: unknown = await change.store.get(key)
  const isNews = held !== undefined && meet(key, String(held))
  const text = memory.get(key)
  if (text === undefined) return
  // The next write of this key may look before this one has been told as done.
  onDevice.set(key, text)
  try {
    await Promise.all([change.store.put(text, key), change.done])
  } catch (error) {
    onDevice.set(key, String(held))
    throw error
  }
  if (isNews) tellFollowers(key)
}

async function putSecret(database: IDBPDatabase, key: string) {
  const text = String(memory.get(key))
  const sealed = await seal(database, text)
  // Sealing takes a moment, in which a newer value may have been written.
  if (memory.get(key) === text) await database.put('secrets', sealed, key)
}

/**
 * Takes in what the device holds, together with what this window has changed and not yet written. Tells whether there is
 * something in it that this window did not know.
 */
function meet(key: string, held: string) {
  const [last, mine] = [onDevice.get(key), memory.get(key)]
  if (held === last) return false
  onDevice.set(key, held)
  const isMineWritten = mine === undefined || mine === last
  const text = isMineWritten ? held : JSON.stringify(reconciled(parse(last), parse(held) ?? parse(mine), parse(mine)))
  memory.set(key, text)
  return text !== mine
}

/** Whether these values would be there after a restart as they are now. */
export const isKept = (...keys: string[]) => keys.every((key) => onDevice.get(key) === memory.get(key))

// Other windows

const followers = new Map<string, Set<() => void>>()
const windows = new BroadcastChannel('korvani')
windows.onmessage = ({ data: { key, place } }: MessageEvent<{ key: string; place: Place }>) => {
  void readAgain(key, place).then(() => tellFollowers(key))
}

function tellFollowers(key: string) {
  for (const follow of followers.get(key) ?? []) follow()
}

/** Calls when another window of the app has written this value. */
export function onStoredElsewhere(key: string, follow: () => void) {
  followers.set(key, (followers.get(key) ?? new Set()).add(follow))
}

async function readAgain(key: string, place: Place) {
  const used = connection
  try {
    const database = await used
    const kept: unknown = await database?.get(place, key)
    if (!database || kept === undefined) return
    const text = place === 'secrets' ? await unseal(database, kept as Sealed) : String(kept)
    if (text === undefined) {
      report('sealed', key)
      return await database.delete(place, key)
    }
    if (place === 'secrets') memory.set(key, text)
    else meet(key, text)
    damagedKeys.delete(key)
  } catch (error) {
    // Everything is read anew when the page returns.
    if (connection !== used) return
    console.warn('a stored value could not be read', key, error)
    report('damaged', key)
  }
}

function parse(text = ''): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/** Once, however often it is met again. */
async function setAside(key: string, text: string) {
  try {
    const database = await connection
    if ((await database?.get('damaged', key)) === text) return
    report('damaged', key)
    await database?.put('damaged', text, key)
  } catch (error) {
    console.warn('a damaged value could not be set aside', key, error)
  }
}

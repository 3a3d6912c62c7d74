import type { IDBPDatabase } from 'idb'

/** A text that lies encrypted under a key which the browser never hands out. */
export interface Sealed {
  iv: Uint8Array<ArrayBuffer>
  bytes: ArrayBuffer
}

const algorithm = 'AES-GCM'

export async function seal(database: IDBPDatabase, text: string): Promise<Sealed> {
  const key = (await heldKey(database)) ?? (await makeKey(database))
  const iv = crypto.getRandomValues(new Uint8Array(12))
  return { iv, bytes: await crypto.subtle.encrypt({ name: algorithm, iv }, key, new TextEncoder().encode(text)) }
}

export async function unseal(database: IDBPDatabase, { iv, bytes }: Sealed) {
  const key = await heldKey(database)
  if (!key) throw new Error('the key is gone')
  return new TextDecoder().decode(await crypto.subtle.decrypt({ name: algorithm, iv }, key, bytes))
}

const heldKey = (database: IDBPDatabase) => database.get('keys', 'sealing') as Promise<CryptoKey | undefined>

/** The first key stays: another window may be making one at the same time. */
async function makeKey(database: IDBPDatabase) {
  const made = await crypto.subtle.generateKey({ name: algorithm, length: 256 }, false, ['encrypt', 'decrypt'])
  await database.add('keys', made, 'sealing').catch(() => undefined)
  return (await heldKey(database)) ?? made
}

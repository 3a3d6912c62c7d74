import { createHash } from 'node:crypto'
import type { ChartStyle, CustomArabicPoint } from '@korvani/contract'
import { tokenHash } from '../account/users'
import type { Database } from '../core/database'

export type UserRecord = CustomArabicPoint | ChartStyle

/**
 * What was last exchanged with a phone about one of its lists. A phone sends every order and, when a reply was lost, an
 * edit again. Neither is news, and taken for news it would undo what was done on another phone since.
 */
interface Memory {
  /** The records as the phone was told them, by id. */
  order: number[]
  /** Digests of the edits that it had sent, by id. */
  edits: Record<number, string>
}

export function memoryOf(db: Database, token: string, list: string): Memory {
  const row = db.get<{ memory: string }>(
    'SELECT memory FROM sync_memories WHERE token_hash = ? AND kind = ?',
    tokenHash(token),
    list
  )
  return row ? (JSON.parse(row.memory) as Memory) : { order: [], edits: {} }
}

export function remember(db: Database, token: string, list: string, memory: Memory) {
  db.run('INSERT OR REPLACE INTO sync_memories VALUES (?, ?, ?)', tokenHash(token), list, JSON.stringify(memory))
}

export const withoutRepeats = <Entry extends UserRecord>({ edits }: Memory, sent: Entry[]) =>
  sent.map((entry) => (edits[entry.id] === digest(entry) ? { ...entry, modified: 0, is_local: 0 } : entry))

export const editsIn = (sent: UserRecord[]) =>
  Object.fromEntries(
    sent.filter(({ modified, is_local }) => modified || is_local).map((entry) => [entry.id, digest(entry)])
  )

/** The phone renews stamps and places of all records whenever it stores the list. */
function digest(entry: UserRecord) {
  const text = JSON.stringify({ ...entry, update_time: 0, top: 0, modified: 0, is_local: 0 })
  return createHash('sha256').update(text).digest('base64url')
}

export function hasMoved({ order }: Memory, sent: UserRecord[]) {
  const now = idsOf(sent)
  const told = order.filter((id) => now.includes(id))
  return now.filter((id) => told.includes(id)).join() !== told.join()
}

export const idsOf = (list: UserRecord[]) => list.filter(({ is_del }) => !is_del).map(({ id }) => id)

import * as v from 'valibot'
import type { Database } from './database'

/**
 * Records that people make on their phones and find again on the others. A phone sends what it holds and takes over
 * what the account holds after that. A deletion is final, whatever arrives later under that id.
 */
export interface SyncedKind<Entry> {
  name: string
  marks: (entry: Entry) => Marks
  /** The record as phones get it back, at this rank. */
  answer: (entry: Entry, rank: number) => Entry
}

interface Marks {
  id: number
  isDeleted: boolean
  /** The highest comes first. */
  rank: number
  /** Whether the copy takes the place of the one that is held; the newest does so with the higher rank. */
  holds: 'newest' | boolean
}

/** Part of a transaction. Gives back what was changed on a phone though it had been deleted on another. */
export function merge<Entry>(db: Database, userId: number, kind: SyncedKind<Entry>, sent: Entry[]) {
  const held = heldMarks(db, userId, kind, sent)
  return sent.filter((entry) => {
    const { id, isDeleted, rank, holds } = kind.marks(entry)
    const last = held.get(id)
    if (last?.isDeleted) return !isDeleted
    if (!last || isDeleted || (holds === 'newest' ? rank > last.rank : holds)) {
      const newRank = last && holds !== 'newest' ? last.rank : rank
      const record = isDeleted ? null : JSON.stringify(entry)
      db.run('INSERT OR REPLACE INTO synced_records VALUES (?, ?, ?, ?, ?)', userId, kind.name, id, newRank, record)
      held.set(id, { id, rank: newRank, isDeleted: Number(isDeleted) })
    }
    return false
  })
}

function heldMarks<Entry>(db: Database, userId: number, kind: SyncedKind<Entry>, sent: Entry[]) {
  const rows = db.all<{ id: number; rank: number; isDeleted: number }>(
    `SELECT id, rank, record IS NULL AS isDeleted FROM synced_records
     WHERE user_id = ? AND kind = ? AND id IN (SELECT value FROM json_each(?))`,
    userId,
    kind.name,
    JSON.stringify(sent.map((entry) => kind.marks(entry).id))
  )
  return new Map(rows.map((row) => [row.id, row]))
}

/** Puts the records in this order. */
export function arrange<Entry>(db: Database, userId: number, kind: SyncedKind<Entry>, ids: number[]) {
  const sql = 'UPDATE synced_records SET rank = ? WHERE user_id = ? AND kind = ? AND id = ?'
  ids.forEach((id, index) => db.run(sql, ids.length - index, userId, kind.name, id))
}

export const allHeld = <Entry>(db: Database, userId: number, kind: SyncedKind<Entry>): Entry[] =>
  db
    .all<{ rank: number; record: string }>(
      `SELECT rank, record FROM synced_records WHERE user_id = ? AND kind = ? AND record IS NOT NULL
       ORDER BY rank DESC, id`,
      userId,
      kind.name
    )
    .map(({ rank, record }) => kind.answer(JSON.parse(record) as Entry, rank))

/**
 * A record whose fields only the phone has to know. What an older version let in must not keep the rest of a list from
 * the account, so nothing but the marks is checked.
 */
export const keptRecord = <Entry>(marks: v.ObjectEntries, longest = 20_000) =>
  v.pipe(
    v.looseObject(marks),
    v.check((record) => JSON.stringify(record).length <= longest, '有一条内容太长，无法同步'),
    v.transform((record) => record as Entry)
  )

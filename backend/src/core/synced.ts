import * as v from 'valibot'
import type { Sent } from '@korvani/contract'
import { wholeNumber } from './checks'
import type { Database } from './database'
import { Refusal, Told } from './handlers'
import { noRoom, roomFor } from './recordLimit'

/**
 * Records that people make on their phones and find again on the others. A phone tells which fields were changed on it,
 * and when; of a field that was changed on two phones the newest holds. A deletion is final, whatever arrives later under
 * that id.
 */
export interface SyncedKind<Entry> {
  name: string
  /** The field with the time of the last change. */
  stamp: keyof Entry & string
  /** The field that tells the place in the list; the highest comes first. */
  rank: keyof Entry & string
  isDeleted: (entry: Entry) => boolean
  /** Whether a phone that doesn't tell changes by field has changed this copy. */
  isChanged: (entry: Entry) => boolean
  /** What phones note about their own copy, as it is once the account holds the record. */
  settled: Partial<Entry>
  /** In characters. */
  longest: number
}

interface Synced {
  id: number
  name: string
}
type Fields = Record<string, unknown>
/** When each field was changed last; `*` stands for those that were not since the record came. */
type Stamps = Record<string, number>
interface Held {
  /** None once it is deleted. */
  record: Fields | null
  stamps: Stamps
}

/** Part of a transaction. Gives back what was not taken, by reason. */
export function merge<Entry extends Synced>(
  db: Database,
  userId: number,
  kind: SyncedKind<Entry>,
  sent: Sent<Entry>[]
) {
  const refused: Record<'gone' | 'tooLong' | 'tooMany', Entry[]> = { gone: [], tooLong: [], tooMany: [] }
  const held = heldOf(db, userId, kind, sent)
  let room = sent.length > held.size ? roomFor(db, userId, kind.name) : 0
  const version = Math.max(newestVersion(db, userId) + 1, Date.now())
  for (const entry of sent) {
    const last = held.get(entry.id)
    const next = last ? withNews(kind, last, entry) : newRecord(kind, entry)
    if (last && !last.record && !kind.isDeleted(entry)) refused.gone.push(entry)
    else if (next && JSON.stringify(next.record).length > kind.longest) refused.tooLong.push(entry)
    else if (next && !last && !room) refused.tooMany.push(entry)
    else if (next) {
      if (!last) room--
      held.set(entry.id, next)
      keep(entry.id, next)
    }
  }
  return refused

  function keep(id: number, { record, stamps }: Held) {
    db.run(
      `INSERT OR REPLACE INTO synced_records (user_id, kind, id, rank, record, stamps, version)
       VALUES (?, ?, ?, ?, ?, ?, ?)`,
      userId,
      kind.name,
      id,
      Number(record?.[kind.rank] ?? 0),
      record && JSON.stringify(record),
      JSON.stringify(stamps),
      version
    )
  }
}

const deleted: Held = { record: null, stamps: {} }

function newRecord<Entry extends Synced>(kind: SyncedKind<Entry>, entry: Sent<Entry>): Held {
  if (kind.isDeleted(entry)) return deleted
  return { record: { ...entry, ...kind.settled, changed: undefined }, stamps: { '*': stampOf(kind, entry) } }
}

/** Nothing when the copy brings no news. */
function withNews<Entry extends Synced>(kind: SyncedKind<Entry>, last: Held, entry: Sent<Entry>): Held | undefined {
  if (!last.record) return undefined
  if (kind.isDeleted(entry)) return deleted
  const { record, stamps } = last
  const notes = ['id', 'changed', kind.stamp, ...Object.keys(kind.settled)]
  const news = Object.entries(entry.changed ?? wholeCopy(kind, entry)).filter(
    ([field, stamp]) => field in entry && !notes.includes(field) && stamp > (stamps[field] ?? stamps['*'] ?? 0)
  )
  if (!news.length) return undefined
  const fields = news.map(([field]) => [field, (entry as Fields)[field]])
  // Later than every copy without these changes, by which phones see that they are news.
  const newest = Math.max(stampOf(kind, record) + 1, ...news.map(([, stamp]) => stamp))
  return {
    record: { ...record, ...Object.fromEntries(fields), [kind.stamp]: newest },
    stamps: { ...stamps, ...Object.fromEntries(news) }
  }
}

/** What an older phone has not changed may still have another place in its list. */
function wholeCopy<Entry extends Synced>(kind: SyncedKind<Entry>, entry: Entry): Stamps {
  const fields = kind.isChanged(entry) ? Object.keys(entry) : [kind.rank]
  return Object.fromEntries(fields.map((field) => [field, stampOf(kind, entry)]))
}

const stampOf = <Entry>(kind: SyncedKind<Entry>, entry: object) => Number((entry as Fields)[kind.stamp] ?? 0)

function heldOf<Entry extends Synced>(db: Database, userId: number, kind: SyncedKind<Entry>, sent: Entry[]) {
  const rows = db.all<{ id: number; record: string | null; stamps: string }>(
    `SELECT id, record, stamps FROM synced_records
     WHERE user_id = ? AND kind = ? AND id IN (SELECT value FROM json_each(?))`,
    userId,
    kind.name,
    idsOf(sent)
  )
  return new Map(
    rows.map(({ id, record, stamps }): [number, Held] => [
      id,
      { record: record === null ? null : (JSON.parse(record) as Fields), stamps: JSON.parse(stamps) as Stamps }
    ])
  )
}

const idsOf = (list: Synced[]) => JSON.stringify(list.map(({ id }) => id))

/** Every change has a higher one than those before it. They are times, so that a database from a backup goes on above. */
const newestVersion = (db: Database, userId: number) =>
  db.get<{ version: number | null }>('SELECT max(version) AS version FROM synced_records WHERE user_id = ?', userId)
    ?.version ?? 0

type Exchange = <Entry extends Synced>(name: string, kind: SyncedKind<Entry>, sent: Sent<Entry>[]) => Entry[]

/**
 * Takes in what a phone sends and answers with what it has to know. The work follows what was changed, here and there,
 * and not what is held.
 */
export function synchronise<Lists extends object>(
  db: Database,
  userId: number,
  since: number | undefined,
  exchangeAll: (exchange: Exchange) => Lists
) {
  const tooLong: string[] = []
  let isFull = false
  const deleted: Record<string, number[]> = {}
  return db.transaction(() => {
    // A phone that has heard more than is held met a server that has since gone back to a backup.
    const isAhead = (since ?? 0) > newestVersion(db, userId)
    const lists = exchangeAll((name, kind, sent) => {
      const refused = merge(db, userId, kind, sent)
      tooLong.push(...refused.tooLong.map((entry) => `「${entry.name}」`))
      isFull ||= refused.tooMany.length > 0
      if (since === undefined) return allHeld(db, userId, kind)
      // The phone goes on with its own copy of what was refused.
      const refusedIds = new Set([...refused.tooLong, ...refused.tooMany].map(({ id }) => id))
      const news = newsFor(db, userId, kind, sent, isAhead ? 0 : since).filter(({ id }) => !refusedIds.has(id))
      deleted[name] = news.filter(({ record }) => !record).map(({ id }) => id)
      return news.flatMap(({ record }) => (record ? [JSON.parse(record) as (typeof sent)[number]] : []))
    })
    // An older phone drops whatever is missing in the answer.
    if (since === undefined && tooLong.length) throw new Refusal(`${tooLong.join('')}内容太长，无法同步`)
    if (since === undefined && isFull) throw new Refusal(noRoom)
    const reasons = [...(tooLong.length ? [`${tooLong.join('')}内容太长，没有同步`] : []), ...(isFull ? [noRoom] : [])]
    const message = reasons.length ? `${reasons.join('。')}，其他的都已同步` : ''
    const until = isAhead ? 0 : newestVersion(db, userId)
    return new Told(message, since === undefined ? lists : { ...lists, until, deleted })
  })
}

const newsFor = <Entry extends Synced>(
  db: Database,
  userId: number,
  kind: SyncedKind<Entry>,
  sent: Entry[],
  since: number
) =>
  db.all<{ id: number; record: string | null }>(
    `SELECT id, record FROM synced_records INDEXED BY synced_records_by_version
     WHERE user_id = ?1 AND kind = ?2 AND version > ?3
     UNION SELECT id, record FROM synced_records
     WHERE user_id = ?1 AND kind = ?2 AND id IN (SELECT value FROM json_each(?4))`,
    userId,
    kind.name,
    since,
    idsOf(sent)
  )

const allHeld = <Entry>(db: Database, userId: number, kind: SyncedKind<Entry>) =>
  db
    .all<{ record: string }>(
      `SELECT record FROM synced_records WHERE user_id = ? AND kind = ? AND record IS NOT NULL
       ORDER BY rank DESC, id`,
      userId,
      kind.name
    )
    .map(({ record }) => JSON.parse(record) as Entry)

/**
 * Records whose fields only the phone has to know. What an older version let in must not keep the rest of a list from the
 * account, so nothing but the marks is checked.
 */
export const sentRecords = <Entry>(marks: v.ObjectEntries) =>
  v.array(
    looseRecord<Sent<Entry>>({ ...marks, id: wholeNumber, changed: v.optional(v.record(v.string(), wholeNumber)) })
  )

/** One that is kept as it came. */
export const keptRecord = <Entry>(marks: v.ObjectEntries, longest = 20_000) =>
  v.pipe(
    looseRecord<Entry>(marks),
    v.check((record) => JSON.stringify(record).length <= longest, '有一条内容太长，无法同步')
  )

const looseRecord = <Entry>(marks: v.ObjectEntries) =>
  v.pipe(
    v.looseObject(marks),
    v.transform((record) => record as Entry)
  )

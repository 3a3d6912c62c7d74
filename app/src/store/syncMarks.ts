import type { SyncMarks } from '@korvani/contract'
import { always, fieldStore, stored } from './fields'

/**
 * Records that the account did not hold when they were sent, until it has answered. It may hold them by now, so that
 * it has to be told when they are deleted.
 */
const useSentRecords = fieldStore('sentRecords', { sentIds: always('setSentIds', stored<number[]>([])) })

export type SentRecord = { id: number } & ({ is_local: number } | { isLocal: number })

/** To be called before records are sent. What comes back is to be called once the account holds them. */
export function noteSent(records: SentRecord[]) {
  const store = useSentRecords()
  const isNew = (record: SentRecord) => ('is_local' in record ? record.is_local : record.isLocal) === 1
  const ids = new Set(records.filter(isNew).map(({ id }) => id))
  if (ids.size) store.setSentIds([...new Set([...store.sentIds, ...ids])])
  return () => {
    if (ids.size) store.setSentIds(store.sentIds.filter((id) => !ids.has(id)))
  }
}

export const isOnlyHere = (id: number, isLocal: number) => isLocal === 1 && !useSentRecords().sentIds.includes(id)

/** The time of a change. It lies after that of the copy which is changed, though another device's clock may be ahead. */
export const stampAfter = (last = 0) => Math.max(Date.now(), last + 1)

/** Ids are times; two records may be made in one millisecond. */
export function newId(list: { id: number }[]) {
  let id = Date.now()
  while (list.some((entry) => entry.id === id)) id++
  return id
}

// The user's own points and styles carry their marks as they travel. Each of these gives back the whole new list.

export const withCreated = <Entry extends SyncMarks>(list: Entry[], record: Entry): Entry[] => [
  ...list,
  { ...record, id: newId(list), update_time: Date.now(), is_local: 1, is_del: 0, modified: 1 }
]

/** What another device has deleted meanwhile becomes a new record. */
export function withEdited<Entry extends SyncMarks>(list: Entry[], record: Entry): Entry[] {
  const isEdited = ({ id, is_del }: Entry) => id === record.id && is_del === 0
  if (!list.some(isEdited)) return withCreated(list, record)
  return list.map((entry) =>
    isEdited(entry) ? { ...record, is_local: entry.is_local, update_time: Date.now(), modified: 1 } : entry
  )
}

/** Stays at the end, marked, when the account has to be told. */
export function withDeleted<Entry extends SyncMarks>(list: Entry[], id: number): Entry[] {
  const others = list.filter((entry) => entry.id !== id)
  const told = list
    .filter((entry) => entry.id === id && !isOnlyHere(id, entry.is_local))
    .map((entry): Entry => ({ ...entry, update_time: Date.now(), is_del: 1, modified: 1 }))
  return [...others, ...told]
}

import type { SyncMarks } from '@korvani/contract'
import { always, fieldStore, stored } from './fields'

/** When each field was changed that the account has not heard of. */
type Changes = Record<string, number>

export interface Heard {
  userId: number
  until: number
  /** How many records the account held of those on the device. */
  count?: number
  /** Missing where an older version of the app has synchronised, which did not keep `fieldTimes`. */
  withTimes?: true
}

export const useSyncState = fieldStore('syncState', {
  /** How far each sync has heard an account. */
  heard: always('setHeard', stored<Record<string, Heard>>({})),
  /** Changed fields, by the id of their record or the name of their group. */
  changedFields: always('setChangedFields', stored<Record<string, Changes>>({})),
  /**
   * When each field was changed that the account has told, by the id of its record. `*` stands for those not named. By the
   * name of a group of settings: when the account took what was sent from here.
   */
  fieldTimes: always('setFieldTimes', stored<Record<string, Changes>>({})),
  /** What the account has said to be gone, by the key of its list: a server that comes from a backup may not know. */
  deletedIds: always('setDeletedIds', stored<Record<string, number[]>>({})),
  /**
   * Records that the account did not hold when they were sent, until it has told them itself. It may hold them by now, so
   * that it has to be told when they are deleted, or may have lost them with the days since its backup.
   */
  sentIds: always('setSentIds', stored<number[]>([]))
})

export type SyncedRecord = { id: number } & (
  { is_local: number; is_del: number; update_time?: number } | { isLocal: number; isDel: number; updateTime: number }
)

/** To be called before records are sent. What comes back is to be called with the ids of those that the account holds. */
export function noteSent(records: SyncedRecord[]) {
  const store = useSyncState()
  const ids = records.filter(isNew).map(({ id }) => id)
  if (ids.length) store.setSentIds([...new Set([...store.sentIds, ...ids])])
  return (held: Set<number>) => {
    if (ids.length) store.setSentIds(store.sentIds.filter((id) => !held.has(id)))
  }
}

/**
 * To be called before changes are sent. What comes back is to be called with the ids of what the account has taken: it
 * forgets these changes, but not those that were made since.
 */
export function noteChangesSent(ids: ChangedId[]) {
  const sent = ids.map((id) => [id, changesOf(id)] as const).filter(([, changes]) => changes)
  return (held: Set<ChangedId>) => {
    if (!sent.length) return
    const { changedFields, setChangedFields } = useSyncState()
    const left = { ...changedFields }
    for (const [id, changes] of sent.filter(([id]) => held.has(id))) {
      const open = Object.entries(left[id] ?? {}).filter(([field, time]) => changes?.[field] !== time)
      if (open.length) left[id] = Object.fromEntries(open)
      else delete left[id]
    }
    setChangedFields(left)
  }
}

/** The account does not hear of these settings any more, not even if it comes from a backup. */
export function forgetChanges(names: string[]) {
  noteChangesSent(names)(new Set(names))
  forgetTimes(names)
}

export function forgetTimes(names: string[]) {
  const { fieldTimes, setFieldTimes } = useSyncState()
  setFieldTimes(Object.fromEntries(Object.entries(fieldTimes).filter(([name]) => !names.includes(name))))
}

export function noteTold(key: string, told: { id: number; changed?: Changes }[], deleted: number[]) {
  const { fieldTimes, setFieldTimes, deletedIds, setDeletedIds } = useSyncState()
  const times = { ...fieldTimes }
  for (const { id, changed } of told) if (changed) times[id] = changed
  for (const id of deleted) delete times[id]
  setFieldTimes(times)
  if (deleted.length) setDeletedIds({ ...deletedIds, [key]: [...new Set([...(deletedIds[key] ?? []), ...deleted])] })
}

/** Another account may hold what was deleted in the last one. */
export function forgetDeleted(keys: string[]) {
  const { deletedIds, setDeletedIds } = useSyncState()
  setDeletedIds(Object.fromEntries(Object.entries(deletedIds).filter(([key]) => !keys.includes(key))))
}

/** A record has a number, a group of settings a name. */
type ChangedId = number | string

export const changesOf = (id: ChangedId): Changes | undefined => useSyncState().changedFields[id]

export const isOnlyHere = (id: number, isLocal: number) => isLocal === 1 && !useSyncState().sentIds.includes(id)

/** Fields that make sense only together go together: a city with the zone of another would shift the chart. */
const together = [
  ['address', 'lat', 'lng', 'birthZone'],
  ['addressCurrent', 'latCurrent', 'lngCurrent', 'zoneCurrent'],
  ['date', 'sun']
]

/**
 * The record that is held, with what has been changed in a copy since that was `seen`: another phone may have changed
 * other fields meanwhile. The account hears of these fields and of no others.
 */
export function withChanges<Entry extends { id: number }>(held: Entry, seen: Entry, copy: Entry, time: number): Entry {
  const isChanged = (field: string) =>
    JSON.stringify(seen[field as keyof Entry]) !== JSON.stringify(copy[field as keyof Entry])
  const fields = Object.keys(copy)
    .filter((field) => (together.find((group) => group.includes(field)) ?? [field]).some(isChanged))
    .flatMap((field) => (field === 'ids' ? movedMembers(seen, copy) : field))
  noteChanges([held.id], fields, time)
  return withFields(held, copy, fields)
}

// What lies in a folder counts one by one: two phones may each put another record in.

type Folder = { ids?: number[] }
const idsOf = (folder: object) => new Set((folder as Folder).ids)

function movedMembers(seen: object, copy: object) {
  const [before, after] = [idsOf(seen), idsOf(copy)]
  return [...new Set([...before, ...after])].filter((id) => before.has(id) !== after.has(id)).map((id) => `ids.${id}`)
}

/** The record with these fields of a copy. */
function withFields<Entry extends object>(record: Entry, copy: Entry, fields: string[]): Entry {
  const next = { ...record, ...picked(copy, fields) }
  const moved = fields.filter((field) => field.startsWith('ids.')).map((field) => Number(field.slice(4)))
  if (!moved.length) return next
  const [ids, theirs] = [idsOf(next), idsOf(copy)]
  for (const id of moved) {
    if (theirs.has(id)) ids.add(id)
    else ids.delete(id)
  }
  return { ...next, ids: [...ids] }
}

export const isNew = (record: SyncedRecord) => ('is_local' in record ? record.is_local : record.isLocal) === 1
const isDeleted = (record: SyncedRecord) => ('is_del' in record ? record.is_del : record.isDel) === 1

/** Whether the account has to hear of it. */
export const isNews = (record: SyncedRecord & { modified: number }) =>
  Boolean(record.modified || isNew(record) || isDeleted(record) || changesOf(record.id))

export function noteChanges(ids: ChangedId[], fields: string[], time = Date.now()) {
  const { changedFields, setChangedFields } = useSyncState()
  const changes = Object.fromEntries(fields.map((field) => [field, time]))
  const noted = ids.map((id) => [id, { ...changedFields[id], ...changes }] as const)
  setChangedFields({ ...changedFields, ...Object.fromEntries(noted) })
}

/**
 * When the fields of a record were changed, as the account is told. Nothing is known of what an older version of the app
 * has changed: then, or else when it `mayBeNews`, the record counts as a whole.
 */
export function changesToSend(record: SyncedRecord & { modified: number }, mayBeNews = false): Changes | undefined {
  const [times, changes] = [useSyncState().fieldTimes[record.id], changesOf(record.id)]
  if (!times && (mayBeNews || (!changes && record.modified && !isNew(record)))) return undefined
  // Whatever people enter travels under such names.
  const travelling = (field: string) => field.replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`)
  const own = Object.entries(changes ?? {}).map(([field, time]) => [travelling(field), time])
  return { ...times, ...(Object.fromEntries(own) as Changes) }
}

/** The order of a list in the account. */
export const byRank =
  <Entry extends { id: number }>(rank: (entry: Entry) => number) =>
  (one: Entry, other: Entry) =>
    rank(other) - rank(one) || one.id - other.id

/** The record as the account tells it, with what has been changed here since it was sent. */
export function withOwnChanges<Entry extends SyncedRecord>(told: Entry, held: Entry | undefined): Entry {
  if (!held) return told
  if (isDeleted(held)) return held
  const changes = changesOf(held.id)
  if (!changes) return told
  const stamp = 'updateTime' in told ? 'updateTime' : 'update_time'
  const newest = Math.max(...[told, held].map((entry) => Number((entry as Changes)[stamp] ?? 0)))
  return { ...withFields(told, held, Object.keys(changes)), [stamp]: newest }
}

export const picked = <Entry extends object>(entry: Entry, fields: string[]) =>
  Object.fromEntries(Object.entries(entry).filter(([field]) => fields.includes(field))) as Partial<Entry>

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

/** `seen` is the record as it was when the editor opened. What another device has deleted meanwhile becomes a new one. */
export function withEdited<Entry extends SyncMarks>(list: Entry[], record: Entry, seen?: Entry): Entry[] {
  const held = list.find(({ id, is_del }) => id === record.id && is_del === 0)
  if (!held) return withCreated(list, record)
  const update_time = stampAfter(held.update_time)
  const edited = { ...withChanges(held, seen ?? held, record, update_time), update_time, modified: 1 as const }
  return list.map((entry) => (entry === held ? edited : entry))
}

/** Stays at the end, marked, when the account has to be told. */
export function withDeleted<Entry extends SyncMarks>(list: Entry[], id: number): Entry[] {
  const others = list.filter((entry) => entry.id !== id)
  const told = list
    .filter((entry) => entry.id === id && !isOnlyHere(id, entry.is_local))
    .map((entry): Entry => ({ ...entry, update_time: stampAfter(entry.update_time), is_del: 1, modified: 1 }))
  return [...others, ...told]
}

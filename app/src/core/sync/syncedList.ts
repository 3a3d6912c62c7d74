import type { Sent } from '@korvani/contract'
import {
  byRank,
  changesToSend,
  isNew,
  isNews,
  noteChangesSent,
  noteSent,
  noteTold,
  useSyncState,
  withOwnChanges,
  type SyncedRecord
} from '@/store/syncMarks'

type Held = SyncedRecord & { modified: number }

/** How a list of the device travels. */
interface SyncedList<Kept, Travelling> {
  /** The key under which it is stored. */
  key: string
  read: () => Kept[]
  write: (list: Kept[]) => void
  toServer: (record: Kept) => Travelling
  fromServer: (record: Travelling) => Kept
  /** The highest comes first. */
  rank: (record: Kept) => number
}

export type SentKind = 'news' | 'all' | 'whole'

/** The same, whatever its records are on the device. */
export interface ListInSync<Travelling> {
  key: string
  /** How many records the account holds as well. They go only when it says so. */
  count: () => number
  /** Those that the account has said to be gone. */
  deleted: () => number[]
  /**
   * What the account has not heard of; or all records, of which it takes in what it has not heard of; or all for another
   * account, which may have heard of anything. `take` is to be called with each answer.
   */
  send: (kind: SentKind) => {
    records: Sent<Travelling>[]
    take: (told: Sent<Travelling>[], deleted: number[]) => void
  }
}

export const syncedList = <Kept extends Held, Travelling extends { id: number }>(
  list: SyncedList<Kept, Travelling>
): ListInSync<Travelling> => ({
  key: list.key,

  count: () => list.read().filter((record) => !isNew(record)).length,

  deleted: () => useSyncState().deletedIds[list.key] ?? [],

  send(kind) {
    const unheard = new Set(useSyncState().sentIds)
    const sent = list.read().filter((record) => kind !== 'news' || isNews(record) || unheard.has(record.id))
    const arrived = noteSent(sent)
    const forget = noteChangesSent(sent.map(({ id }) => id))
    return {
      records: sent.map((record) => ({ ...list.toServer(record), changed: changesToSend(record, kind === 'whole') })),
      take(told, deleted) {
        if (!told.length && !deleted.length) return
        noteTold(list.key, told, deleted)
        const news = new Map(told.map((record) => [record.id, list.fromServer({ ...record, changed: undefined })]))
        // What the account has refused is in neither, and stays as it is.
        const answered = new Set([...news.keys(), ...deleted])
        arrived(answered)
        forget(answered)
        const held = new Map(list.read().map((record) => [record.id, record]))
        const renewed = [...news.values()].map((record) => withOwnChanges(record, held.get(record.id)))
        const others = [...held.values()].filter(({ id }) => !answered.has(id))
        list.write([...others, ...renewed].sort(byRank(list.rank)))
      }
    }
  }
})

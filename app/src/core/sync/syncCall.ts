import type { ResponseEnvelope, Sent, SyncApi } from '@korvani/contract'
import { isOnline } from '@/platform/device'
import { toast } from '@/platform/feedback'
import { topPage } from '@/platform/pages'
import { isKept, storageSettled } from '@/platform/storage'
import { useLogin } from '@/store/server'
import {
  byRank,
  changesToSend,
  isNew,
  isNews,
  noteChangesSent,
  noteSent,
  useSyncState,
  withOwnChanges,
  type Heard,
  type SyncedRecord
} from '@/store/syncMarks'
import type { RequestOptions } from '../requests/request'
import { s2t } from '../words/s2t'
import { inTurn } from './inTurn'

export interface SyncOptions {
  /** Shows the loading indicator. */
  loading?: boolean
  /** The user asked for it and is told how it ends. */
  showToast?: boolean
}

type Ask<Data> = (options: RequestOptions) => Promise<ResponseEnvelope<Data>>

const pause = 60_000
const waiting = new Set<string>()

/** For what could not reach the account though there is a network. When that returns, everything is tried again anyway. */
export function tryLater(name: string, again: () => unknown) {
  if (!isOnline() || waiting.has(name)) return
  waiting.add(name)
  setTimeout(() => {
    waiting.delete(name)
    again()
  }, pause)
}

/**
 * One exchange with the account. Resolves with nothing when there is no login, when the server refuses, or when another
 * login has taken the place of this one meanwhile. What nobody asked for is tried `again` when it does not get through.
 */
export async function askAccount<Data>(
  ask: Ask<Data>,
  { loading = true, showToast = false }: SyncOptions,
  again?: { name: string; run: () => unknown }
) {
  const login = useLogin()
  const token = login.loginInfo?.token
  if (!token) {
    if (showToast) toast(s2t('该功能需要先登录'), { duration: 1000 })
    return undefined
  }
  try {
    const { code, data, msg } = await ask({ loading, showToast, background: !showToast })
    return code === 0 && login.loginInfo?.token === token ? { data, msg } : undefined
  } catch (error) {
    if (showToast) throw error
    console.warn('the account could not be reached', error)
    if (again) tryLater(again.name, again.run)
    return undefined
  }
}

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

/** The same, whatever its records are on the device. */
interface ListInSync<Travelling> {
  key: string
  /** How many records the account holds as well. They go only when it says so. */
  count: () => number
  /**
   * What the account has not heard of; or all records, of which it takes in what it has not heard of; or whole copies for
   * another account, which may have heard of anything. `take` is to be called with the answer.
   */
  send: (kind: 'news' | 'all' | 'whole') => {
    records: Sent<Travelling>[]
    take: (told: Travelling[], deleted: number[]) => void
  }
}

export const syncedList = <Kept extends Held, Travelling extends { id: number }>(
  list: SyncedList<Kept, Travelling>
): ListInSync<Travelling> => ({
  key: list.key,

  count: () => list.read().filter((record) => !isNew(record)).length,

  send(kind) {
    const sent = list.read().filter((record) => kind !== 'news' || isNews(record))
    const arrived = noteSent(sent)
    const forget = noteChangesSent(sent.map(({ id }) => id))
    return {
      records: sent.map((record) => ({
        ...list.toServer(record),
        changed: kind === 'whole' ? undefined : changesToSend(record)
      })),
      take(told, deleted) {
        if (!told.length && !deleted.length) return
        const news = new Map(told.map((record) => [record.id, list.fromServer(record)]))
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

/** Tells the account what was changed here, and takes over what it answers. What the user changes meanwhile stays. */
export const syncOf = <Records extends object>(
  name: string,
  lists: { [List in keyof Records]: ListInSync<Records[List]> },
  ask: (body: SyncApi<Records>['body'], options: RequestOptions) => Promise<ResponseEnvelope<SyncApi<Records>['data']>>
) => {
  const names = Object.keys(lists) as (keyof Records & string)[]
  const count = () => names.reduce((sum, list) => sum + lists[list].count(), 0)
  const run = () => void sync({ loading: false })

  const sync = inTurn(async (options: SyncOptions = {}) => {
    const userId = useLogin().loginInfo?.user.id ?? 0
    const last = useSyncState().heard[name]
    const isOther = Boolean(last) && last?.userId !== userId
    // A damaged device that has lost records gets them back.
    const since = last && !isOther && count() >= (last.count ?? 0) ? last.until : 0
    const sent = names.map((list) => ({ list, ...lists[list].send(isOther ? 'whole' : since ? 'news' : 'all') }))
    const body = { ...Object.fromEntries(sent.map(({ list, records }) => [list, records])), since }
    const answer = await askAccount((how) => ask(body as SyncApi<Records>['body'], how), options, { name, run })
    // A list that is missing in the answer is no empty one.
    if (!answer || !names.every((list) => answer.data && list in answer.data)) return
    const { until = 0, deleted } = answer.data
    for (const { list, take } of sent) take(answer.data[list], deleted?.[list] ?? [])
    void noteHeard({ userId, until, count: count() })
    if (options.showToast) setTimeout(() => tellDone(answer.msg), 1000)
  })
  return sync

  /** What a full device did not keep has to be told again. */
  async function noteHeard(heard: Heard) {
    const state = useSyncState()
    await storageSettled()
    if (isKept(...names.map((list) => lists[list].key))) state.setHeard({ ...state.heard, [name]: heard })
  }
}

function tellDone(message: string) {
  topPage.value?.scroller?.scrollTo({ top: 0 })
  toast(s2t(message || '完成同步'), { duration: message ? 4000 : 1000 })
}

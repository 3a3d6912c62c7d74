import type { ResponseEnvelope } from '@korvani/contract'
import { toast } from '@/platform/feedback'
import { topPage } from '@/platform/pages'
import { useLogin } from '@/store/server'
import { useSentRecords } from '@/store/syncMarks'
import type { RequestOptions } from '../request'
import { s2t } from '../s2t'

export interface SyncOptions {
  /** Shows the loading indicator. */
  loading?: boolean
  /** The user asked for it and is told how it ends. */
  showToast?: boolean
}

type Ask<Data> = (options: RequestOptions) => Promise<ResponseEnvelope<Data>>

/**
 * One exchange with the account. Resolves with nothing when there is no login, when the server refuses, or when another
 * login has taken the place of this one meanwhile.
 */
export async function askAccount<Data>(ask: Ask<Data>, { loading = true, showToast = false }: SyncOptions) {
  const login = useLogin()
  const token = login.loginInfo?.token
  if (!token) {
    if (showToast) toast(s2t('该功能需要先登录'), { duration: 1000 })
    return undefined
  }
  try {
    const { code, data } = await ask({ loading, showToast, background: !showToast })
    return code === 0 && login.loginInfo?.token === token ? { data } : undefined
  } catch (error) {
    if (showToast) throw error
    console.warn('the account could not be reached', error)
    return undefined
  }
}

interface SyncedLists<Lists> {
  read: () => Lists
  ask: (lists: Lists, options: RequestOptions) => Promise<ResponseEnvelope<Lists>>
  keep: (answer: Lists) => void
}

/**
 * Sends what the device holds and keeps the answer in its place. What the user changes while that is on its way would be
 * missing from the answer, so then everything is sent again.
 */
export const syncOf = <Lists extends object>({ read, ask, keep }: SyncedLists<Lists>) =>
  inTurn(async (options: SyncOptions = {}) => {
    for (;;) {
      const lists = read()
      const text = JSON.stringify(lists)
      const arrived = noteSent(Object.values(lists).flat() as SentRecord[])
      const answer = await askAccount((requestOptions) => ask(lists, requestOptions), options)
      if (!answer) return
      if (JSON.stringify(read()) !== text) continue
      if (Object.values(answer.data).every(Array.isArray)) keep(answer.data)
      arrived()
      if (options.showToast) setTimeout(tellDone, 1000)
      return
    }
  })

function tellDone() {
  topPage.value?.scroller?.scrollTo({ top: 0 })
  toast(s2t('完成同步'), { duration: 1000 })
}

/**
 * One run at a time, since what was sent first may else arrive last. A call that still waits its turn serves those after
 * it that ask for the same.
 */
export function inTurn<Args extends unknown[]>(work: (...args: Args) => Promise<void>) {
  const waiting = new Map<string, Promise<void>>()
  let last: Promise<unknown> = Promise.resolve()
  return (...args: Args) => {
    const key = JSON.stringify(args)
    return waiting.get(key) ?? start(key, args)
  }

  function start(key: string, args: Args) {
    const run = last.then(() => {
      waiting.delete(key)
      return work(...args)
    })
    waiting.set(key, run)
    last = run.catch(() => undefined)
    return run
  }
}

type SentRecord = { id: number } & ({ is_local: number } | { isLocal: number })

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

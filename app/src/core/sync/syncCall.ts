import type { ResponseEnvelope } from '@korvani/contract'
import { toast } from '@/platform/feedback'
import { topPage } from '@/platform/pages'
import { useLogin } from '@/store/server'
import { noteSent, type SentRecord } from '@/store/syncMarks'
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
      if (!answer || !hasAll(lists, answer.data)) return
      if (JSON.stringify(read()) !== text) continue
      keep(answer.data)
      arrived()
      if (options.showToast) setTimeout(tellDone, 1000)
      return
    }
  })

/** A list that is missing in the answer is no empty one. */
const hasAll = (lists: object, answer: object | null) => Object.keys(lists).every((name) => answer && name in answer)

function tellDone() {
  topPage.value?.scroller?.scrollTo({ top: 0 })
  toast(s2t('完成同步'), { duration: 1000 })
}

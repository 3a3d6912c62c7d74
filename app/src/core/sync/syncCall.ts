import type { ResponseEnvelope } from '@korvani/contract'
import { isOnline } from '@/platform/device'
import { toast } from '@/platform/feedback'
import { useLogin } from '@/store/server'
import type { RequestOptions } from '../requests/request'
import { s2t } from '../words/s2t'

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

import { watch } from 'vue'
import type { Body, Path } from '@korvani/contract'
import { useLoaded } from '@/core/requests/useLoaded'
import { s2t } from '@/core/words/s2t'
import { toast } from '@/platform/feedback'
import { switchTab, usePage } from '@/platform/pages'
import { useLogin } from '@/store/server'
import { joins } from './useSignUpList'

/**
 * Something that people buy or join, by the number in the page's address. It tells what the user has, so it is asked for
 * anew with every change of the login. One that the server doesn't have leads home.
 */
export function useOffer<P extends Path>(path: P) {
  const page = usePage()
  const id = Math.trunc(Number(page.query['id'] ?? 1))
  const login = useLogin()
  const reply = useLoaded(path, () => ({ id }) as Body<P>)
  watch(
    () => login.loginInfo,
    (now, before) => {
      if (now?.user.id !== before?.user.id) reply.data.value = undefined
      void reply.load()
    }
  )
  watch(
    () => (reply.data.value as { user_id?: number } | undefined)?.user_id,
    (now, before) => {
      if (now && before === 0) joins.value += 1
    }
  )
  watch(reply.problem, (problem) => {
    // Below another page it asks again when the user returns.
    if (!problem?.words || !page.visible) return
    toast(s2t(problem.words))
    void switchTab('/pages/index/index')
  })
  return { id, reply }
}

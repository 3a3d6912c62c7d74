import { watch } from 'vue'
import { useLoaded } from '@/core/requests/useLoaded'
import { requireLogin } from '@/core/session/account'
import { s2t } from '@/core/words/s2t'
import { toast } from '@/platform/feedback'
import { onPageShow, usePage } from '@/platform/pages'
import { useLogin } from '@/store/server'

/** The record whose id stands in the page's address. The libraries are open to users only. */
export function useRecord<P extends '/Analysis/Get' | '/BirthFamous/Get'>(path: P) {
  const { query } = usePage()
  const id = Number.parseInt(query['id'] ?? '', 10)
  onPageShow(requireLogin)
  const reply = useLoaded(path, () => (useLogin().loginInfo && !Number.isNaN(id) ? { id } : undefined))
  watch(reply.problem, (problem) => {
    if (problem && !problem.words) toast(s2t('编辑云端生日失败'))
  })
  return reply
}

import { ref, watch } from 'vue'
import { useLogin } from '@/store/server'

/**
 * Who has written what stands on a page. It stays when its writer only now logs in, and is forgotten when somebody else
 * does.
 *
 *   const owner = useOwner(kept?.owner, () => (question.value = ''))
 */
export function useOwner(
  /** As it was kept with what was written. */
  before: number | undefined,
  forget: () => unknown
) {
  const login = useLogin()
  const owner = ref(before)
  watch(
    () => login.loginInfo?.user.id,
    (user) => {
      if (user === undefined || user === owner.value) return
      const isNext = owner.value !== undefined
      owner.value = user
      if (isNext) forget()
    },
    { immediate: true }
  )
  return owner
}

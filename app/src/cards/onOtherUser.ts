import { watch } from 'vue'
import { useLogin } from '@/store/server'

/** For what belongs to one user and would stand under the name of the next. A login that merely ended takes nothing. */
export function onOtherUser(forget: () => unknown) {
  const login = useLogin()
  let last = login.loginInfo?.user.id
  watch(
    () => login.loginInfo?.user.id,
    (id) => {
      if (id === undefined) return
      if (last !== undefined && last !== id) forget()
      last = id
    }
  )
}

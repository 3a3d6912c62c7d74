import { watch } from 'vue'
import { onPageShow, usePage } from '@/platform/pages'
import { useLogin } from '@/store/server'
import { requireLogin } from './account'

/** For a page that nobody sees without a login: the login page takes its place then, also when the login ends here. */
export function useRequiredLogin() {
  const page = usePage()
  const login = useLogin()
  onPageShow(requireLogin)
  watch(
    () => login.loginInfo?.user.id,
    () => page.visible && requireLogin()
  )
}

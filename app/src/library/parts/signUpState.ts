import { useLogin } from '@/store/server'

/** What a list says of something to be joined. The list may still be that of another user. */
export function signUpState({ user_id, status }: { user_id: number; status: number }) {
  if (user_id && user_id === useLogin().loginInfo?.user.id) return '已报名'
  return { 1: '报名中', 2: '报名结束' }[status] ?? ''
}

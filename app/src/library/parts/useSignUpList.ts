import { ref, watch } from 'vue'
import { useLogin } from '@/store/server'
import { useContentList } from './useContentList'

/** Grows whenever the user has joined something on a page above. */
export const joins = ref(0)

/** A list that tells what the user has joined. */
export function useSignUpList<P extends '/BookClub/List' | '/Activity/List' | '/Activity/MyList'>(path: P) {
  const list = useContentList(path)
  watch([joins, () => useLogin().loginInfo?.user.id], list.refresh)
  return list
}

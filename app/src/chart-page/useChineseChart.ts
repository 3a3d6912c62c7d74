import { computed, onActivated, onDeactivated, ref, watch } from 'vue'
import type { Body, Path } from '@korvani/contract'
import { useReply } from '@/core/requests/useReply'
import { s2t } from '@/core/words/s2t'
import { toast } from '@/platform/feedback'
import { onPageLoad, onPullDown } from '@/platform/pages'

/**
 * The chart of a tab, for `<Loaded>` to show. It is asked for when the tab opens, when the page is pulled down, and
 * whenever its body changes: once for all that changes together, and only the newest answer counts. Until that is there
 * the former chart stays, and for good where none comes.
 */
export function useChineseChart<P extends Path>(path: P, body: () => Body<P>) {
  // A tab that is kept alive behind another asks for nothing.
  const isActive = ref(true)
  onActivated(() => (isActive.value = true))
  onDeactivated(() => (isActive.value = false))

  const { shown, busy, problem, load } = useReply(
    path,
    () => {
      const wanted = body()
      return { body: wanted, look: wanted }
    },
    { isShown: () => isActive.value }
  )
  onPageLoad(load)
  onPullDown(() => isActive.value && load())

  const data = computed(() => shown.value?.data)
  watch(problem, (failure) => {
    if (failure && data.value) toast(s2t(failure.words || '请求失败'))
  })
  return {
    data,
    /** What the chart that stands there was asked for with. */
    askedWith: computed(() => shown.value?.look),
    busy,
    problem: computed(() => (data.value ? undefined : problem.value)),
    load
  }
}

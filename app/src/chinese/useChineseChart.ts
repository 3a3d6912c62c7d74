import { computed, watch } from 'vue'
import type { Body, Path } from '@korvani/contract'
import { s2t } from '@/core/s2t'
import { useReply } from '@/core/useReply'
import { toast } from '@/platform/feedback'
import { onPageLoad, onPullDown } from '@/platform/pages'

/**
 * The chart of a tab. It is asked for when the tab opens, when the page is pulled down, and whenever its body changes:
 * once for all that changes together, and only the newest answer counts. Until that is there the former chart stays, and
 * for good where there is none.
 */
export function useChineseChart<P extends Path>(path: P, body: () => Body<P>) {
  const { shown, busy, problem, load } = useReply(path, () => ({ body: body(), look: undefined }))
  onPageLoad(load)
  onPullDown(load)

  const chart = computed(() => shown.value?.data)
  watch(problem, (failure) => {
    if (failure && chart.value) toast(s2t(failure.words || '请求失败'))
  })
  return { chart, busy, problem: computed(() => (chart.value ? undefined : problem.value)), load }
}

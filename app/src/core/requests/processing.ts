import { computed, shallowRef } from 'vue'
import { hideLoading, showLoading } from '@/platform/feedback'
import { topPage, type Page } from '@/platform/pages'
import { s2t } from '../words/s2t'

const running = shallowRef<{ page: Page | undefined }>()

/**
 * Buttons that send a form rest meanwhile: the mark covers the page, but not the keyboard. Whoever has left the page is held
 * up no longer.
 */
export const isProcessing = computed(() => running.value !== undefined && running.value.page === topPage.value)

/** Shows that something is under way, and keeps the user from asking for it twice. */
export async function processing<Result>(work: () => Promise<Result>) {
  const own = { page: topPage.value }
  running.value = own
  showLoading(s2t('数据处理中'), { mask: true })
  try {
    return await work()
  } finally {
    if (running.value === own) {
      if (isProcessing.value) hideLoading()
      running.value = undefined
    }
  }
}

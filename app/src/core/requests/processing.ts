import { ref } from 'vue'
import { s2t } from '../words/s2t'
import { hideLoading, showLoading } from '@/platform/feedback'

/** Buttons that send a form rest meanwhile: the mark covers the page, but not the keyboard. */
export const isProcessing = ref(false)

/** Shows that something is under way, and keeps the user from asking for it twice. */
export async function processing<Result>(work: () => Promise<Result>) {
  isProcessing.value = true
  showLoading(s2t('数据处理中'), { mask: true })
  try {
    return await work()
  } finally {
    isProcessing.value = false
    hideLoading()
  }
}

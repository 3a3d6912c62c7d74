import { s2t } from '@/core/s2t'
import { hideLoading, showLoading } from '@/platform/feedback'

/** Shows that something is under way, and keeps the user from asking for it twice. */
export async function processing<Result>(work: () => Promise<Result>) {
  showLoading(s2t('数据处理中'), { mask: true })
  try {
    return await work()
  } finally {
    hideLoading()
  }
}

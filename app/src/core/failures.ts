import type { App } from 'vue'
import { isOnline } from '@/platform/device'
import { toast } from '@/platform/feedback'
import { HttpFailure } from '@/platform/http'
import { s2t } from './s2t'

/** What fails and is dealt with by no caller is told here, in the app's own words, when the user can help it. */
export function tellFailures(app: App) {
  const tell = (error: unknown) => {
    if (error instanceof HttpFailure) toast(s2t(isOnline() ? '请求失败' : '没有网络'))
    console.error(error)
  }
  app.config.errorHandler = tell
  addEventListener('unhandledrejection', (event) => {
    event.preventDefault()
    tell(event.reason)
  })
  // The build's name for a page or another piece of the app that could not be fetched.
  addEventListener('vite:preloadError', () => {
    toast(s2t('加载失败，请检查网络后重试'))
  })
}

import type { App } from 'vue'
import { isOnline } from '@/platform/device'
import { confirmNatively, toast } from '@/platform/feedback'
import { HttpFailure } from '@/platform/http'
import { reloadApp } from '@/platform/lifecycle'
import { topPage } from '@/platform/pages'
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
  // The build's name for a piece of the app that could not be fetched. A page without its file says so itself.
  addEventListener('vite:preloadError', () => {
    if (topPage.value?.component) void offerToLoadAgain()
  })
}

/** Browsers never fetch a file again that has failed once, so the app has to start anew. */
async function offerToLoadAgain() {
  if (await confirmNatively(s2t('加载失败，请检查网络后重试'))) await reloadApp()
}

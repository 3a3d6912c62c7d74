import type { App } from 'vue'
import { isOnline } from '@/platform/device'
import { confirmNatively, toast } from '@/platform/feedback'
import { HttpFailure } from '@/platform/http'
import { isOutdated, reloadApp } from '@/platform/lifecycle'
import { pageStack, topPage } from '@/platform/pages'
import { openNewest } from './start/appUpdate'
import { s2t } from './words/s2t'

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
    if (topPage.value?.component && !isUnasked) void loadAgain()
  })
}

let isUnasked = false

/** Gets a piece of the app that nobody waits for: when it does not come, nobody hears of it. */
export async function getUnasked<Piece>(load: () => Promise<Piece>) {
  isUnasked = true
  try {
    return await load()
  } finally {
    isUnasked = false
  }
}

/**
 * Browsers never fetch a file again that has failed once, and a new version of the app takes the files of the older one
 * along. So the app has to start anew, which costs whatever stands in a form: the user decides when.
 */
export async function loadAgain() {
  const hasPages = pageStack.value.some(({ component }) => component)
  const isNew = await isOutdated().catch(() => false)
  const question = isNew
    ? '应用有新版本，要重新打开才能继续。还没保存的内容可能会丢失，可以先取消，保存好再来。现在重新打开吗？'
    : '加载失败，请检查网络后重试。重试会重新打开应用，还没保存的内容可能会丢失。'
  if (!hasPages || (await confirmNatively(s2t(question)))) await (isNew ? openNewest() : reloadApp())
}

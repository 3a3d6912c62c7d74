import { closeToast, showConfirmDialog, showDialog, showToast } from 'vant'
// One by one: their bundled styles bring an icon font of 30 KB that nothing here shows.
import 'vant/es/style/base.css'
import 'vant/es/button/index.css'
import 'vant/es/dialog/index.css'
import 'vant/es/loading/index.css'
import 'vant/es/overlay/index.css'
import 'vant/es/popup/index.css'
import 'vant/es/toast/index.css'

let loading = false

/** A short text over everything; `shown` is called once it stands there. */
export function toast(message: string, options: { duration?: number; shown?: () => void } = {}) {
  loading = false
  showToast({
    message,
    type: 'text',
    position: 'top',
    duration: options.duration ?? 1500,
    wordBreak: 'break-word',
    onOpened: options.shown
  })
}

/** One indicator for the whole app: whoever hides it hides it for all. */
export function showLoading(message = '', options: { mask?: boolean } = {}) {
  loading = true
  showToast({ type: 'loading', message, duration: 0, forbidClick: options.mask ?? false })
}

export function hideLoading() {
  if (loading) closeToast()
  loading = false
}

/** The device's own alert, for what must be read before anything goes on. */
export const alertNatively = (message: string, title = '') =>
  showDialog({ title, message, confirmButtonText: confirmText() }).then(() => undefined)

export const confirmNatively = (message: string, title = '') =>
  showConfirmDialog({ title, message, confirmButtonText: confirmText(), cancelButtonText: '取消' }).then(
    () => true,
    () => false
  )

const confirmText = () => (document.documentElement.lang === 'zh-Hant' ? '確定' : '确定')

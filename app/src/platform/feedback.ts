import { closeToast, showConfirmDialog, showDialog, showToast, type ToastOptions } from 'vant'
import 'vant/es/dialog/style'
import 'vant/es/toast/style'

let loading = false

/** A short text over everything; `shown` is called once it stands there. */
export function toast(
  message: string,
  options: { duration?: number; icon?: ToastOptions['type']; shown?: () => void } = {}
) {
  loading = false
  showToast({
    message,
    type: options.icon ?? 'text',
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
  showDialog({ title, message, confirmButtonText: '确定' }).then(() => undefined)

export const confirmNatively = (message: string, title = '') =>
  showConfirmDialog({ title, message, confirmButtonText: '确定', cancelButtonText: '取消' }).then(
    () => true,
    () => false
  )

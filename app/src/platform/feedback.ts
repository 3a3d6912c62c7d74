import type * as Notices from './notices'

let loading = false
let coming: Promise<typeof Notices> | undefined

/**
 * What draws them comes after the first page, which hardly ever needs it. Whoever asks early waits, in turn: for one
 * promise, because imports of one file need not end in the order in which they began.
 */
const notices = () =>
  (coming ??= import('./notices').catch((error: unknown) => {
    coming = undefined
    throw error
  }))

/** So that the loss of the network can be told without the network. */
export const prepareFeedback = () => show(() => undefined)

function show(draw: (from: typeof Notices) => unknown) {
  notices().then(draw, (error: unknown) => console.warn('nothing can be told', error))
}

/** A short text over everything; `shown` is called once it stands there. */
export function toast(message: string, options: { duration?: number; shown?: () => void } = {}) {
  loading = false
  show(({ showToast }) =>
    showToast({
      message,
      type: 'text',
      position: 'top',
      duration: options.duration ?? 1500,
      wordBreak: 'break-word',
      onOpened: options.shown
    })
  )
}

/** One indicator for the whole app: whoever hides it hides it for all. */
export function showLoading(message = '', options: { mask?: boolean } = {}) {
  loading = true
  show(({ showToast }) => showToast({ type: 'loading', message, duration: 0, forbidClick: options.mask ?? false }))
}

export function hideLoading() {
  if (loading) show(({ closeToast }) => closeToast())
  loading = false
}

/** The device's own alert, for what must be read before anything goes on. */
export async function alertNatively(message: string, title = '') {
  const { showDialog } = await notices()
  await showDialog({ title, message, confirmButtonText: confirmText() })
}

export async function confirmNatively(message: string, title = '') {
  const { showConfirmDialog } = await notices()
  const texts = { title, message, confirmButtonText: confirmText(), cancelButtonText: '取消' }
  return showConfirmDialog(texts).then(
    () => true,
    () => false
  )
}

const confirmText = () => (document.documentElement.lang === 'zh-Hant' ? '確定' : '确定')

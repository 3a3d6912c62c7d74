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

/** A short text over everything. */
export function toast(message: string, { duration = 1500 }: { duration?: number } = {}) {
  loading = false
  show(({ showNotice }) => {
    showNotice(message, { duration })
  })
}

/** One indicator for the whole app: whoever hides it hides it for all. */
export function showLoading(message = '', options: { mask?: boolean } = {}) {
  loading = true
  show(({ showNotice }) => {
    showNotice(message, { isLoading: true, isMask: options.mask })
  })
}

export function hideLoading() {
  if (loading) show(({ closeNotice }) => closeNotice())
  loading = false
}

/** The device's own alert, for what must be read before anything goes on. */
export async function alertNatively(message: string) {
  const { ask } = await notices()
  await ask(message, { yes: confirmText() })
}

/** In ms. */
const patience = 3000

/** Where the network keeps back what draws it, the browser asks in its own way. */
export async function confirmNatively(message: string) {
  const late = new Promise<undefined>((resolve) => setTimeout(resolve, patience))
  const drawn = await Promise.race([notices().catch(() => undefined), late])
  return drawn ? drawn.ask(message, { yes: confirmText(), no: '取消' }) : confirm(message)
}

const confirmText = () => (document.documentElement.lang === 'zh-Hant' ? '確定' : '确定')

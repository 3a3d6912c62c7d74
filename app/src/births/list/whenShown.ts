import type { Page } from '@/platform/pages'

/** Pages above speak to this one while it is still hidden; what the user is to see waits until it stands on top. */
export function whenShown(page: Page, job: () => unknown) {
  if (page.visible) {
    job()
    return
  }
  const stop = page.on('show', () => {
    stop()
    job()
  })
}

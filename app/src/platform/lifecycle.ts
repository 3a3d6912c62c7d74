import { exchange, HttpFailure } from './http'
import { bringNewest, isAppOnDevice, runningScript } from './offline'
import { goHome, pageStack, topPage } from './pages'
import { storageSettled } from './storage'

declare global {
  /** Loads the page anew, with all that got lost. Stands in index.html, which needs it before the app is there. */
  function beginAnew(): Promise<void>
}

/** Tells when the app leaves to the back and when it returns to the front; the page on top hears it after the app. */
export function onAppVisibility(listener: (visible: boolean) => void) {
  document.addEventListener('visibilitychange', () => {
    listener(!document.hidden)
    if (topPage.value?.started) topPage.value.call(document.hidden ? 'hide' : 'show')
  })
}

/**
 * Starts the app afresh, with what is stored. No page is open then but the home tab, unless one of them has put something
 * aside that would be lost.
 */
export async function restartApp() {
  const isWaitedFor = pageStack.value.some(({ kept }) => Object.keys(kept).length)
  if (!isWaitedFor) await goHome()
  await reloadApp()
}

/**
 * Starts the app afresh, with what is stored and with the pages that are open. It runs on, and the call fails, where its
 * files lie neither on the device nor within reach.
 */
export async function reloadApp() {
  await storageSettled()
  if (!(await isAppOnDevice())) await reachApp()
  await beginAnew()
}

/** Starts the newest version, with the pages that are open. */
export async function updateApp() {
  if (!(await bringNewest())) throw new HttpFailure('request:fail the newer version did not come')
  await reloadApp()
}

/** Whether the server has another version of the app than the one that runs here. */
export async function isOutdated() {
  return !(await reachApp()).includes(String(runningScript()))
}

async function reachApp() {
  const { statusCode, data } = await exchange({ url: '/', method: 'GET', header: {}, data: {}, timeout: 10_000 })
  if (statusCode !== 200) throw new HttpFailure(`request:fail status ${statusCode}`)
  return String(data)
}

/**
 * Lets the service worker keep the app's files on the device. Only a build has one, and browsers run it only on
 * secure addresses and on the machine itself.
 */
export function keepAppOnDevice() {
  if (!import.meta.env.PROD || !('serviceWorker' in navigator)) return
  navigator.serviceWorker.register('/sw.js').catch((error: unknown) => {
    console.warn('the app is not kept on the device', error)
  })
}

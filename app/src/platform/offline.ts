/** Only a build has a service worker, and browsers run it only on secure addresses and on the machine itself. */
const worker = import.meta.env.PROD && 'serviceWorker' in navigator ? navigator.serviceWorker : undefined

/** In ms. Nobody waits for the worker any longer. */
const patience = 5000
let help: Promise<unknown> | undefined

/**
 * Browsers never ask again for a script that got lost, the worker does. Settles when it has taken over, or when nobody
 * should wait for that any longer.
 */
export const startWorker = () => (help ??= takeOver())

/** The same for what is loaded later. The worker is not started for it: the first page goes before. */
export const fileHelp = () => help

async function takeOver() {
  const isHelping = Boolean(worker?.controller)
  const taken = new Promise((resolve) => worker?.addEventListener('controllerchange', resolve, { once: true }))
  const started = register(3).then((registration) => registration && taken)
  if (!isHelping) await Promise.race([started, new Promise((resolve) => setTimeout(resolve, patience))])
}

async function register(tries: number): Promise<unknown> {
  try {
    return await worker?.register('/sw.js')
  } catch (error) {
    if (tries > 1) return register(tries - 1)
    console.warn('the app is not kept on the device', error)
    return undefined
  }
}

/** Lets the worker keep the app's files on the device, and those of a newer build as soon as there is one. */
export function keepAppOnDevice() {
  const keep = () => worker?.controller?.postMessage(runningScript())
  worker?.addEventListener('controllerchange', keep)
  keep()
}

/** Whether the app would start without its server. */
export const isAppOnDevice = async () => Boolean(worker && (await caches.match('/')))

/** Brings the newest build to the device, where there is a worker: the next start shows it. */
export async function bringNewest() {
  const registration = await worker?.getRegistration()
  if (!registration) return true
  await registration.update()
  const newest = registration.installing ?? registration.waiting ?? registration.active
  const { port1, port2 } = new MessageChannel()
  const answer = new Promise<boolean>((resolve) => {
    port1.onmessage = ({ data }) => {
      resolve(Boolean(data))
    }
  })
  newest?.postMessage(runningScript(), [port2])
  return answer
}

/** The build's name for it is another one each time that anything has changed. */
export const runningScript = () =>
  document.querySelector<HTMLScriptElement>('script[type=module][src]')?.getAttribute('src')

/* global build, files */
/**
 * Keeps the app's own files on the device, so that it starts when its server cannot be reached. What the server
 * answers is never kept. The build writes `build`, its fingerprint, and `files` above these lines.
 *
 * A new worker waits until no window shows the older build: each window finds all files of its own.
 */
const cacheName = `korvani-${build}`
const patience = 3000

self.addEventListener('install', (event) => {
  const page = new Request('/', { cache: 'reload' })
  event.waitUntil(caches.open(cacheName).then((cache) => cache.addAll([page, ...files])))
})

self.addEventListener('activate', (event) => {
  event.waitUntil(removeOlder())
})

self.addEventListener('fetch', (event) => {
  const { method, mode, url } = event.request
  const { origin, pathname } = new URL(url)
  if (method !== 'GET' || origin !== location.origin || pathname.startsWith('/backend/')) return
  if (mode === 'navigate') event.respondWith(openApp(event.request))
  else if (pathname.startsWith('/assets/')) event.respondWith(readAsset(event.request))
})

async function removeOlder() {
  const names = await caches.keys()
  await Promise.all(names.filter((name) => name !== cacheName).map((name) => caches.delete(name)))
}

/** The server's page, which may be newer; the kept one when no good answer comes in time. */
async function openApp(request) {
  const kept = await (await caches.open(cacheName)).match('/')
  const answer = fetch(request)
  if (!kept) return answer
  const good = answer.then((reply) => (reply.status < 500 ? reply : kept))
  const late = new Promise((resolve) => setTimeout(resolve, patience, kept))
  return Promise.race([good, late]).catch(() => kept)
}

/** The names of these files change with their content, so a kept one is always right. */
async function readAsset(request) {
  const kept = await caches.match(request, { ignoreVary: true })
  if (kept) return kept
  const reply = await fetch(request)
  if (reply.status === 200 && !reply.headers.get('Content-Type')?.startsWith('text/html')) {
    const cache = await caches.open(cacheName)
    await cache.put(request, reply.clone())
  }
  return reply
}

/* global build */
import { fetchWhole } from './src/platform/wholeFile'

/**
 * Keeps the app's own files on the device, so that it starts at once, and also when its server cannot be reached. What
 * the server answers is never kept. The build tells its `page`, the `files` that people need first, and in `packs` the
 * names of all others by the file that brings them.
 *
 * The page comes last: the app always starts from a build that is whole. A file's name changes with its content, so those
 * of two builds lie side by side as long as windows show the older one.
 */
const { page, files, packs, keptWhenUsed } = build
const cacheName = 'korvani'
const patience = 3000

self.addEventListener('install', () => self.skipWaiting())
self.addEventListener('activate', (event) => event.waitUntil(self.clients.claim()))

let keeping

/** A window that rests tells the script that it runs, and may ask to hear when this build is whole. */
self.addEventListener('message', (event) => {
  keeping ??= keepBuild().finally(() => (keeping = undefined))
  const kept = keeping.then(
    () => true,
    () => false
  )
  event.waitUntil(
    kept.then((isWhole) => {
      event.ports[0]?.postMessage(isWhole)
      if (isWhole) return removeOlder(event.data)
    })
  )
})

self.addEventListener('fetch', (event) => {
  const { method, mode, url } = event.request
  const { origin, pathname } = new URL(url)
  if (method !== 'GET' || origin !== location.origin || pathname.startsWith('/backend/')) return
  if (pathname.startsWith('/assets/')) event.respondWith(readAsset(event.request))
  else if (mode === 'navigate' && !pathname.split('/').at(-1).includes('.')) event.respondWith(openApp(event.request))
})

/** Whatever was kept before goes on from there: on a bad network it takes several starts. */
async function keepBuild() {
  const cache = await caches.open(cacheName)
  const there = new Set((await cache.keys()).map(pathOf))
  const open = [
    ...files.filter((file) => !there.has(file)),
    ...Object.keys(packs).filter((pack) => packs[pack].some((file) => !there.has(file)))
  ]
  const lanes = Array.from({ length: 3 }, async () => {
    for (let file = open.shift(); file; file = open.shift()) {
      const reply = await fetchWhole(file, { priority: 'low' })
      if (file in packs) await unpack(await reply.json(), cache)
      else await cache.put(file, reply)
    }
  })
  await Promise.all(lanes)
  await cache.put('/', ownPage())
}

async function unpack(texts, cache) {
  for (const [file, text] of Object.entries(texts)) {
    const type = file.endsWith('.css') ? 'text/css' : 'text/javascript'
    await cache.put(file, new Response(text, { headers: { 'Content-Type': type } }))
  }
}

/** Not while an older build is shown. */
async function removeOlder(runningScript) {
  const windows = await self.clients.matchAll({ type: 'window', includeUncontrolled: true })
  if (windows.length > 1 || !files.includes(runningScript)) return
  const cache = await caches.open(cacheName)
  const known = new Set(['/', ...files, ...Object.values(packs).flat()])
  const older = (await cache.keys()).filter((file) => !known.has(pathOf(file)) && !file.url.match(keptWhenUsed))
  const names = (await caches.keys()).filter((name) => name !== cacheName)
  await Promise.all([...older.map((file) => cache.delete(file)), ...names.map((name) => caches.delete(name))])
}

const pathOf = ({ url }) => new URL(url).pathname
const ownPage = () => new Response(page, { headers: { 'Content-Type': 'text/html; charset=UTF-8' } })

/** The newest build that is whole, at once. Before there is one, and where the server has a say, its own page. */
async function openApp(request) {
  const kept = await (await caches.open(cacheName)).match('/')
  if (kept && !new URL(request.url).searchParams.has('device')) return kept
  // Earlier versions left caches of other names, with pages that do not ask for newer ones.
  const atHand = (await caches.match('/')) ?? ownPage()
  const good = fetch(request).then((reply) => (reply.status < 500 ? reply : atHand))
  const late = new Promise((resolve) => setTimeout(resolve, patience, atHand))
  return Promise.race([good, late]).catch(() => atHand)
}

async function readAsset(request) {
  const kept = await caches.match(request, { ignoreVary: true })
  // A sound is asked for piece by piece.
  if (kept || request.headers.has('Range')) return kept ?? fetch(request)
  try {
    const reply = await fetchWhole(request.url, { tries: navigator.onLine ? 5 : 1 })
    const cache = await caches.open(cacheName)
    await cache.put(request.url, reply.clone())
    return reply
  } catch {
    return Response.error()
  }
}

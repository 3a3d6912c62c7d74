/** What most people open first, the likeliest at the beginning. */
const next = [
  () => import('./western/ChartsPage.vue'),
  () => import('./account/mine/MinePage.vue'),
  () => import('./wellness/luck/EnergyPage.vue'),
  () => import('./shop/goods/ShopPage.vue'),
  () => import('./births/BirthListPage.vue'),
  () => import('./chinese/host/ChinesePage.vue'),
  () => import('./chinese/bazi/BaziTab.vue'),
  () => import('./chinese/ziwei/ZiweiTab.vue')
]

/**
 * Fetches and runs these pages while the user looks at another one, so that a tap finds them ready. Browsers never ask
 * again for a script that has failed to come: none is run before all lie in the browser's store.
 */
export async function prepareNextPages() {
  // The build names them in this file, for the browser to fetch each page in one go.
  const source = await (await fetch(import.meta.url)).text()
  const files = [...new Set(source.match(/assets\/[\w.-]+\.(js|css)/g))]
  if (!files.length) return
  // One after another they would wait for the way to the server, all at once they would hold up a tap.
  const lanes = Array.from({ length: 4 }, async () => {
    for (let file = files.shift(); file; file = files.shift()) {
      const reply = await fetch(`/${file}`, { priority: 'low' })
      if (!reply.ok) throw new Error(`${file} has gone`)
      await reply.arrayBuffer()
    }
  })
  await Promise.all(lanes)
  for (const load of next) await load()
}

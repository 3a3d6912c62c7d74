import { preparePage } from '@/platform/pages'

/** What most people open first, the likeliest at the beginning, by the address of its page. */
const next: Record<string, () => Promise<unknown>> = {
  '/pages/charts/charts': () => import('./western/ChartsPage.vue'),
  '/pages/mine/mine': () => import('./account/mine/MinePage.vue'),
  '/pages/energy/energy': () => import('./wellness/luck/EnergyPage.vue'),
  '/pages/sku-index/sku-index': () => import('./shop/goods/ShopPage.vue'),
  '/pagesA/birth-list/birth-list': () => import('./births/BirthListPage.vue'),
  '/pagesB/chinese-utils/chinese-utils': () => import('./chinese/host/ChinesePage.vue')
}
/** Parts of them that come in files of their own. */
const parts = [
  () => import('./ui/icons/drawings'),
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
  for (const load of parts) await load()
  for (const [url, load] of Object.entries(next)) {
    await load()
    await preparePage(url)
  }
  const { chineseTabs } = await import('./chinese/host/chineseTabs')
  const [bazi, , ziwei] = chineseTabs
  await Promise.all([bazi?.prepare(), ziwei?.prepare()])
  const { askForNatal } = await import('./western/natalEarly')
  await askForNatal()
}

import { preparePage } from '@/platform/pages'
import { fetchWhole } from '@/platform/wholeFile'

/** What most people open first, the likeliest at the beginning, by the address of its page. */
const next: Record<string, () => Promise<unknown>> = {
  // Newcomers are asked for their own birth, and it is small.
  '/pagesA/birth-editor/birth-editor': () => import('./births/BirthEditorPage.vue'),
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

/** The files of all these, which the build tells. */
declare const __NEXT_FILES__: string[]

/**
 * Fetches and runs these pages while the user looks at another one, so that a tap finds them ready. Browsers never ask
 * again for a script that has failed to come: none is run before all lie in the browser's store.
 */
export async function prepareNextPages() {
  if (!import.meta.env.PROD) return
  const files = __NEXT_FILES__
  // One after another they would wait for the way to the server, all at once they would hold up a tap.
  const lanes = Array.from({ length: 4 }, async () => {
    for (let file = files.shift(); file; file = files.shift()) await fetchWhole(file, { priority: 'low' })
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

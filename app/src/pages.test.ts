import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it } from 'vitest'
import { getShowRouteAccess } from '@/core/start/guard'
import { getHomeToolMap } from './core/session/homeTools'
import { toTraditional } from './core/words/traditional'
import { routes } from './pages'
import { createPageRouter } from './platform/pages'
import type { ShowInfo } from './store/server'

createPageRouter(routes, 'pages/index/index')
beforeEach(() => setActivePinia(createPinia()))

const told = (open: Partial<ShowInfo>): ShowInfo => ({ updated: true, tips: [], indexUtils: {}, ...open })
const astro = (...tools: string[]) =>
  told({ showIndexAstro: true, indexUtils: Object.fromEntries(tools.map((tool) => [tool, true])) })

it.each([
  ['/pagesB/vedic-chart/vedic-chart', told({ indexUtils: { vedic: true } }), '当前版本暂未开放该功能'],
  ['/pagesB/chinese-utils/chinese-utils', astro(), ''],
  ['/pagesB/chinese-utils/chinese-utils', astro('vedic'), '当前版本暂未开放中式工具'],
  ['/pagesB/bazi-settings/bazi-settings', astro(), '当前版本暂未开放八字四柱'],
  ['/pagesC/mayan-settings/mayan-settings', astro('mayan_calendar'), ''],
  ['/pagesC/mayan-totem/mayan-totem', astro('mayan_calendar'), '当前版本暂未开放玛雅图腾'],
  ['/pagesC/psychological-index/psychological-index', told({ indexUtils: { testing: true } }), ''],
  ['pagesA/luck/luck?from=home', told({}), '当前版本暂未开放今日运势'],
  ['/pages/index/index', told({}), ''],
  ['/no/such/page', told({}), '']
])("%s opens by the server's switches", (address, showInfo, message) => {
  expect(getShowRouteAccess(address, showInfo)).toEqual({ allowed: !message, pending: false, message })
})

it('has a page for every tool of the home tab', () => {
  const paths = routes.map(({ path }) => `/${path}`)
  const leads = Object.values(getHomeToolMap()).flatMap(({ url }) => url?.split('?')[0] ?? [])
  expect(leads.filter((path) => !paths.includes(path))).toEqual([])
})

it('titles a page in traditional characters as its texts are written', () => {
  const pairs = routes.flatMap(({ title }) => (Array.isArray(title) ? [title as [string, string]] : []))
  // Taiwan writes 說明, Hong Kong 説明: a title may have either.
  const faults = pairs.filter(([simple, title]) => toTraditional(simple) !== toTraditional(title))
  expect(faults).toEqual([['我的报告', '已購報告']])
})

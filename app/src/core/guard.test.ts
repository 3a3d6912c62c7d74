import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { createApp, nextTick } from 'vue'
import { toast } from '@/platform/feedback'
import { createPageRouter, openPage, topPage, usePage } from '@/platform/pages'
import { createPage, pageKey } from '@/platform/pages/page'
import { useShow, type ShowInfo } from '@/store/server'
import { getShowRouteAccess, guardPages, usePageAccess } from './guard'
import { routes } from './routes/table'
import { getShowInfoGlobal } from './serverState'

vi.mock('@/platform/feedback', () => ({ toast: vi.fn() }))
vi.mock('./serverState', () => ({ getShowInfoGlobal: vi.fn() }))

const told = (open: Partial<ShowInfo>): ShowInfo => ({ updated: true, tips: [], indexUtils: {}, ...open })
const astro = (...tools: string[]) =>
  told({ showIndexAstro: true, indexUtils: Object.fromEntries(tools.map((tool) => [tool, true])) })

beforeEach(() => {
  setActivePinia(createPinia())
  vi.clearAllMocks()
})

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

it('leaves a closed page when the switches arrive, and opens none after that', async () => {
  const dice = '/pagesC/dice/dice'
  createApp({}).use(createPageRouter(routes, 'pages/index/index'))
  guardPages()
  await openPage(dice)
  expect(topPage.value?.url).toBe(dice)

  useShow().updateShowInfo(told({}))
  await vi.waitUntil(() => topPage.value?.url === '/pages/index/index')
  await openPage(dice)
  expect(topPage.value?.url).toBe('/pages/index/index')
  expect(vi.mocked(toast).mock.calls).toEqual([['当前版本暂未开放占星骰子'], ['当前版本暂未开放占星骰子']])
})

it('keeps the newest job of a page until the server has opened it', async () => {
  const page = createPage('1', '', { path: 'pagesA/luck/luck', load: vi.fn() })
  const jobs: string[] = []
  const access: ReturnType<typeof usePageAccess>[] = []
  const view = mount(
    {
      setup() {
        access.push(usePageAccess())
        return { ...access[0], route: usePage().route }
      },
      template: '<p v-if="showInfoCanRenderPage">{{ route }}</p>'
    },
    { global: { provide: { [pageKey]: page } } }
  )
  access[0]?.runAfterShowInfoReady(() => jobs.push('older'))
  access[0]?.runAfterShowInfoReady(() => jobs.push('newer'))
  await flushPromises()
  expect([jobs, view.text()]).toEqual([[], ''])
  expect(getShowInfoGlobal).toHaveBeenCalled()

  useShow().updateShowInfo(told({ showIndexLuck: true }))
  await nextTick()
  expect([jobs, view.text()]).toEqual([['newer'], 'pagesA/luck/luck'])
})

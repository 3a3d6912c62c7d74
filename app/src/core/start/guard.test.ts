import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { createApp, nextTick } from 'vue'
import { toast } from '@/platform/feedback'
import { createPageRouter, openPage, topPage, usePage } from '@/platform/pages'
import { createPage, pageKey } from '@/platform/pages/page'
import { useShow, type ShowInfo } from '@/store/server'
import { getShowInfoGlobal } from '../session/serverState'
import { guardPages, usePageAccess } from './guard'
import { flag, type RouteRow } from './routeRules'

vi.mock('@/platform/feedback', () => ({ toast: vi.fn() }))
vi.mock('../session/serverState', () => ({ getShowInfoGlobal: vi.fn() }))

const told = (open: Partial<ShowInfo>): ShowInfo => ({ updated: true, tips: [], indexUtils: {}, ...open })

const dice = '/pagesC/dice/dice'
const luck = { path: 'pagesA/luck/luck', rules: [flag('showIndexLuck', '当前版本暂未开放今日运势')], load: vi.fn() }
const routes: RouteRow[] = [
  { path: 'pages/index/index', load: vi.fn() },
  { path: dice.slice(1), rules: [flag('showDice', '当前版本暂未开放占星骰子')], load: vi.fn() },
  luck
]
createApp({}).use(createPageRouter(routes, 'pages/index/index'))

beforeEach(() => {
  setActivePinia(createPinia())
  vi.clearAllMocks()
})

it('leaves a closed page when the switches arrive, and opens none after that', async () => {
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
  const page = createPage('1', '', luck)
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

import { beforeEach, expect, test, vi } from 'vitest'
import { readClipboard, writeClipboard } from '@/platform/device'
import * as pages from '@/platform/pages'
import { useBirthInfos } from '@/store/birthInfos'
import { birthToServer, makeBirthRecord } from '@/store/birthRecord'
import { startWith } from '@/store/startWith'
import { request } from '../requests/request'
import { popModalConfirm } from '../sheets'
import { checkClipboardBirthCode } from './birthCode'

vi.mock('../sheets', async (original) => ({ ...(await original<object>()), popModalConfirm: vi.fn() }))
vi.mock('@/platform/device', async (original) => ({
  ...(await original<object>()),
  readClipboard: vi.fn(),
  writeClipboard: vi.fn()
}))
vi.mock('@/platform/pages', () => ({
  topPage: { value: {} },
  pageStack: { value: [] },
  goBack: vi.fn(),
  switchTab: vi.fn()
}))

const post = vi.spyOn(request, 'post')
const code = '【林晚舟】的星口令 ¥k7Qd2P¥'
const question = () => vi.mocked(popModalConfirm).mock.lastCall?.[0].content
const agree = () => vi.mocked(popModalConfirm).mock.lastCall?.[0].success?.({ confirm: true, index: 0 })

async function launchWith(type = 0) {
  await startWith({ copyCode: code, birthInfoList: [makeBirthRecord({ id: 5, name: '苏半夏' })] })
  vi.clearAllMocks()
  const birth_info = birthToServer(makeBirthRecord({ id: 9, name: '苏半夏', type }))
  post.mockResolvedValue({ code: 0, msg: '', data: { birth_info } })
}
beforeEach(() => launchWith())

test.each([
  ['', false],
  ['¥¥', false],
  ['明天见', false],
  [code, false],
  [`${code} `, true],
  ['一共88¥', true]
])('the clipboard "%s" is looked up: %s', async (text, isAsked) => {
  vi.mocked(readClipboard).mockResolvedValue(text)
  await Promise.all([checkClipboardBirthCode(), checkClipboardBirthCode()])
  expect(post).toHaveBeenCalledTimes(isAsked ? 1 : 0)
})

const notToThere = '你正在进行生日管理，不方便直接跳转星盘'
test.each([
  { route: 'pages/index/index', below: '', goes: () => pages.switchTab, opens: true },
  { route: 'pagesB/co-charts/co-charts', below: 'pages/charts/charts', goes: () => pages.goBack, opens: true },
  { route: 'pagesB/co-charts/co-charts', below: '', says: '你正在合盘页面，请手动去往单人星盘页面', opens: true },
  { route: 'pagesA/birth-list/birth-list', below: '', says: notToThere, opens: false }
])('a received birth is added, then shown from $route over "$below"', async ({ route, below, goes, says, opens }) => {
  Object.assign(pages.topPage, { value: { route } })
  Object.assign(pages.pageStack, { value: [{ route: below }, { route }] })
  vi.mocked(readClipboard).mockResolvedValue('¥k1¥')
  await checkClipboardBirthCode()
  expect(writeClipboard).toHaveBeenCalledWith('')
  expect(question()).toMatch(/^是否在本地添加复制的生日:苏半夏？.*同名/)
  agree()
  const births = useBirthInfos()
  expect(births.birthInfoList.map(({ name, type, setType }) => [name, type, setType])).toEqual([
    ['苏半夏', 2, 1],
    ['苏半夏', 2, 1]
  ])
  agree()
  expect(births.chartBirth.id === births.birthInfoList[0]?.id).toBe(opens)
  if (goes) expect(goes()).toHaveBeenCalled()
  if (says) expect(question()).toBe(says)
})

test('a relation other than the own self stays', async () => {
  await launchWith(5)
  vi.mocked(readClipboard).mockResolvedValue('¥k1¥')
  await checkClipboardBirthCode()
  agree()
  expect(useBirthInfos().birthInfoList[0]?.type).toBe(5)
})

import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { createApp, nextTick, type App } from 'vue'
import type { BirthChoice } from '@/core/births/chooseBirths'
import { createPage, pageKey } from '@/platform/pages'
import { useBirthInfos, type BirthInfo } from '@/store/birthInfos'
import { makeBirthRecord } from '@/store/birthRecord'
import { useBirthChoice } from './useBirthChoice'

const toast = vi.hoisted(() => vi.fn())
vi.mock('@/platform/feedback', () => ({ toast }))

const record = (id: number, fields: Partial<BirthInfo> = {}) => makeBirthRecord({ id, name: `${id}`, ...fields })
const pinia = createPinia()
setActivePinia(pinia)
let app: App | undefined

function open(type: BirthChoice, handed?: unknown) {
  app?.unmount()
  const page = createPage('1', '/list', { path: 'list', load: () => Promise.reject(new Error()) })
  let choice = {} as ReturnType<typeof useBirthChoice>
  app = createApp({
    setup() {
      choice = useBirthChoice(type, handed)
      return () => null
    }
  })
  app.use(pinia).provide(pageKey, page).mount(document.createElement('div'))
  page.call('show')
  return Object.assign(choice, { ids: () => choice.selectedBirthList.value.map(({ id }) => id) })
}

beforeEach(() => {
  toast.mockClear()
  useBirthInfos().setBirthInfoList(Array.from({ length: 12 }, (_, id) => record(id + 1)))
})

test.each<[string, BirthChoice, number[], number[], string?]>([
  ['another record takes the place of the one chosen', 1, [1, 2], [2]],
  ['the chosen record stays when it is tapped again', 3, [1, 1], [1]],
  ['two can be compared, and a second tap gives one up', 2, [1, 2, 1, 3], [2, 3]],
  ['a third is refused', 2, [1, 2, 3], [1, 2], '只能选择两个生日'],
  [
    'an eleventh is refused',
    4,
    [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11],
    [1, 2, 3, 4, 5, 6, 7, 8, 9, 10],
    '只能选择10个生日'
  ]
])('%s', (_, type, taps, chosen, told) => {
  const choice = open(type)
  for (const id of taps) choice.selectBirthInfo(record(id))
  expect(choice.ids()).toEqual(chosen)
  expect(toast.mock.calls.flat()).toEqual(told ? [told] : [])
})

test('chosen records follow what becomes of them while the list is open', async () => {
  const births = useBirthInfos()
  const adjusted = record(3, { time: '11:11', updateTime: 5 })
  const choice = open(4, [record(1), record(2), adjusted, record(99), null, { name: '无' }])
  expect(choice.ids()).toEqual([1, 2, 3])
  births.deleteBirth(record(1, { isLocal: 1 }))
  births.editBirth(record(2, { name: '改名' }))
  await nextTick()
  expect(choice.selectedBirthList.value.map(({ name, time }) => `${name} ${time}`)).toEqual(['改名 16:30', '3 11:11'])
})

test('a sample that becomes a record of one’s own stays chosen', async () => {
  const births = useBirthInfos()
  const [sample, other] = [record(1, { setType: 0 }), record(2)]
  births.setBirthInfoList([sample, other])
  const choice = open(2, [sample, other])
  births.editBirth({ ...sample, name: '我' })
  await nextTick()
  expect(choice.selectedBirthList.value).toEqual([births.birthInfoList[0], other])
  expect(choice.selectedBirthList.value[0]?.name).toBe('我')
})

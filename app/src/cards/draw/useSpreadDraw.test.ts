import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import type { CardSpread } from '@korvani/contract'
import { toast } from '@/platform/feedback'
import { seedRandom } from '@/platform/random'
import { lenormand, tarot, type CardKit } from '../kits'
import { useSpreadDraw } from './useSpreadDraw'

vi.mock('@/platform/feedback', () => ({ toast: vi.fn() }))

const told = () => vi.mocked(toast).mock.lastCall?.[0]
const spreadOf = (changes: Partial<CardSpread> = {}) =>
  ({
    id: 1,
    card_num: 3,
    fixed_question: '',
    questions: [],
    need_scope: false,
    need_director: false,
    ...changes
  }) as CardSpread

function start(settings: Partial<ReturnType<CardKit['settings']>> = {}, kit = tarot) {
  const usual = { showReverse: true, cardType: 0, passQuestion: false, useDirector: false }
  kit.setSettings({ ...kit.settings(), ...usual, ...settings })
  return useSpreadDraw(kit, () => kit.deck)
}

beforeEach(() => {
  setActivePinia(createPinia())
  vi.clearAllMocks()
  seedRandom(1)
})

test('the question stays on the way back, and for another spread', () => {
  const draw = start()
  draw.choose(spreadOf({ questions: ['甲', '乙'] }))
  expect([...draw.draft.examples].sort()).toEqual(['乙', '甲'])
  draw.confirm()
  expect([draw.draft.step, told()]).toEqual(['question', '请先输入想要咨询的问题吧～'])

  draw.draft.question = '这份新工作适合我吗？'
  draw.confirm()
  expect([draw.draft.step, draw.back(), draw.draft.step]).toEqual(['cards', true, 'question'])
  draw.back()
  draw.choose(spreadOf({ id: 3, fixed_question: '我最近心里是什么天气？' }))
  expect([draw.draft.step, draw.result().question]).toEqual(['cards', '我最近心里是什么天气？'])
  draw.back()
  draw.choose(spreadOf())
  expect([draw.draft.step, draw.question.value]).toEqual(['question', '这份新工作适合我吗？'])
  expect([draw.back(), draw.back()]).toEqual([true, false])
})

test('a hasty finger takes no card twice, and none too many', () => {
  const draw = start({ passQuestion: true })
  draw.choose(spreadOf())
  for (const place of [40, 40, 7, 40, 7, 77, 5]) draw.tap(place)
  const { cards, question, director } = draw.result()
  expect([draw.draft.chosen, question, director, told()]).toEqual([[40, 7, 77], '', null, '牌数已满'])
  expect(cards).toEqual([40, 7, 77].map((place) => draw.draft.table[place]))
})

test('each table holds every card in play once, and half of them lie upside down', () => {
  const tables: [Partial<ReturnType<CardKit['settings']>>, CardSpread, number, number][] = [
    [{ cardType: 0 }, spreadOf(), 0, 77],
    [{ cardType: 1 }, spreadOf(), 0, 21],
    [{ cardType: 2 }, spreadOf(), 22, 77],
    [{ cardType: 1 }, spreadOf({ need_scope: true }), 0, 77]
  ]
  for (const [settings, spread, first, last] of tables) {
    const draw = start({ ...settings, passQuestion: true })
    draw.choose(spread)
    const numbers = draw.draft.table.map(({ index }) => index)
    expect([...numbers].sort((a, b) => a - b)).toEqual(Array.from({ length: last - first + 1 }, (_, n) => first + n))
    expect(numbers).not.toEqual([...numbers].sort((a, b) => a - b))
  }
  const draw = start({ passQuestion: true })
  draw.choose(spreadOf())
  const reversed = draw.draft.table.filter(({ state }) => state).length
  expect(reversed).toBeGreaterThan(25)
  expect(reversed).toBeLessThan(53)
  start({ showReverse: false })
  draw.lay()
  expect(draw.draft.table.some(({ state }) => state)).toBe(false)
})

test('places with a range of their own take only its cards, the director too', () => {
  const draw = start({ passQuestion: true, useDirector: true })
  const items = [{ card_num_scope: [0, 21] }, { card_num_scope: [22, 77] }] as CardSpread['items']
  draw.choose(
    spreadOf({ card_num: 2, need_scope: true, items, need_director: true, director: { card_num_scope: [50, 63] } })
  )
  const allowed = () => draw.draft.table.filter(draw.isAllowed).map(({ index }) => index)
  const range = () => [Math.min(...allowed()), Math.max(...allowed())]
  const take = (card: number) => {
    draw.tap(draw.draft.table.findIndex(({ index }) => index === card))
  }
  expect(range()).toEqual([0, 21])
  take(3)
  expect(range()).toEqual([22, 77])
  take(30)
  expect([draw.status.value, ...range()]).toEqual(['director', 50, 63])
  take(55)
  expect([draw.status.value, allowed().length, draw.result().director?.index]).toEqual(['complete', 0, 55])
})

test('a draw made elsewhere is entered face up, and its cards can be turned', () => {
  const draw = start({ passQuestion: true })
  draw.choose(spreadOf())
  draw.changeMode()
  expect(draw.draft.table.slice(0, 2)).toEqual([
    { index: 0, state: 0, name: '0愚者' },
    { index: 1, state: 0, name: 'I魔术师' }
  ])
  for (const place of [9, 9, 18, 19, 19, 19]) draw.tap(place)
  expect(draw.result().cards.map(({ index, state }) => [index, state])).toEqual([
    [9, 1],
    [18, 0],
    [19, 0]
  ])
  draw.restart()
  expect([draw.draft.step, draw.draft.spread, draw.draft.isOpen]).toEqual(['spread', undefined, true])
})

test('all cards turned at once are those on top that are left', () => {
  const draw = start({ passQuestion: true }, lenormand)
  draw.choose(spreadOf({ card_num: 5 }))
  draw.tap(1)
  draw.tap(20)
  draw.takeRest()
  expect(draw.draft.chosen).toEqual([1, 20, 0, 2, 3])
})

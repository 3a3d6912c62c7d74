import { expect, test } from 'vitest'
import type { CetianReply } from '@korvani/contract'
import { sampleSelf } from '@/store/birthRecord'
import type { Flow } from '../flow/flowRules'
import { cetianSettingsDefault } from '../stores'
import { afterAction, cetianBody, otherActions } from './cetianOptions'
import type { CetianEntry } from './flowRows'
import { fitted } from './flowRows'
import { flowingName, transformedStars, turnedNames } from './palaceWords'
import { searchQuery, withQuery } from './search'

const stars = (text: string) => ({ stars: text.split(' ').map((name) => ({ name, miaowang: 0, deshi: 0 })) })

test.each([
  ['the office of the planets', 1, 2, '天禄 紫微', ['天权', '天囚']],
  ['ten gods', 2, 2, '紫微 天福', ['偏印', '比肩']],
  ['ten gods of a yin stem', 2, 1, '紫微 天禄 天福', ['劫财', '比肩', '伤官']],
  ['stems, whatever the year', 3, 7, '紫微 天印', ['甲', '癸']],
  ['nothing after a star that stays as it is', 1, 0, '紫微 天虚 天禄', ['天禄']],
  ['nothing when not wanted', 0, 0, '紫微', []]
])('stars turn into %s', (_, type, stem, names, expected) => {
  expect(transformedStars(stars(names), stem, type)).toEqual(expected)
})

test('flowing stars are named after their period', () => {
  expect([1, 2, 3, 4, 5].map((level) => flowingName('天禄', level as 1))).toEqual([
    '大禄',
    '流禄',
    '月禄',
    '日禄',
    '时禄'
  ])
  expect([flowingName('龙池', 2), flowingName('天禄', -1)]).toEqual(['龙池', ''])
})

// A man of a yin year, life in 子, body in 午, born in a year of 丑.
const names = '命宫 财帛 兄弟 田宅 子女 奴仆 配偶 疾厄 迁移 官禄 福德 相貌'.split(' ')
const chart = {
  odd: false,
  sex: 1,
  ming_shen: { ming_zhu: { sign: 11 }, shen_zhu: { sign: 5 } },
  bazi_data: { sizhu: { year_zhu: { zhi: 1 } } },
  houses: names.map((name, index) => ({ name, zhi: (12 - index) % 12 })),
  da_xian_list: [0, 1, 2].map((index) => ({ year: 1990 + 10 * index, start: 0, end: 0, gan: index, zhi: index }))
} as unknown as CetianReply

test.each([
  ['nothing tapped', 0, undefined, 4, '迁'],
  ['the palace after that of life', 0, 1, 1, '命'],
  ['ten years go from the body here', 1, 3, 3, '偶'],
  ['small limits from life', 2, 3, 3, '命'],
  ['years from their branch', 3, 3, 3, '相']
])('palaces take new names: %s', (_, type, tapped, branch, name) => {
  expect(turnedNames(chart, type, tapped)(branch)).toBe(name)
})

const flowTo = (level: Flow['level'], year: number): Flow<CetianEntry> => ({
  level,
  chosen: { 1: { number: 0, gan: 0, zhi: 0 }, 2: { number: year, gan: 3, zhi: 3 }, 5: { number: 1 } }
})

test('a chosen year stays when the chart is somebody else’s, as long as their life has it', () => {
  expect(fitted(flowTo(2, 1995), chart)).toEqual(flowTo(2, 1995))
  expect(fitted(flowTo(2, 2015), chart)?.chosen[1]).toEqual({ number: 2, gan: 2, zhi: 2 })
  expect(fitted(flowTo(2, 1980), chart)).toBeUndefined()
  expect(fitted(flowTo(1, 1980), chart)).toEqual(flowTo(1, 1980))
})

test.each([
  ['June', { number: 6, position: 7, zhi: 7 }, { number: 6, position: 6 }],
  ['a second February', { number: 14, position: 3, zhi: 3 }, { number: 2, position: 2 }]
])('%s that was tapped among the months of another year is that of this one', (_, tapped, expected) => {
  const month = (month: number, is_leap = false) => ({ month, is_leap, gan: 0, zhi: (month + 1) % 12 })
  const liu_month_list = [1, 2, 3, 4, 5, 6].map((number) => month(number)).concat(month(6, true), month(7))
  const { level, chosen } = flowTo(3, 1995)
  const flow = fitted({ level, chosen: { ...chosen, 3: tapped } }, { ...chart, liu_month_list } as CetianReply)
  expect(flow?.chosen[3]).toMatchObject(expected)
})

test('the request has ids for positions, and periods as far as they were chosen', () => {
  const settings = { ...cetianSettingsDefault, mingType: 9, starCalcType: 2, liuKuType: 1 }
  const body = cetianBody(sampleSelf(), settings, flowTo(2, 1995))
  expect(body).toMatchObject({ calc_type: 3, ming_type: 7, star_calc_type: 1, liu_ku_type: 0 })
  expect(body.liu_year_input).toEqual({ number: 1995, gan: 3, zhi: 3 })
  expect('liu_hour_input' in body).toBe(false)
  expect(cetianBody(sampleSelf(), settings, flowTo(5, 1995)).liu_hour_input).toEqual({ number: 0 })
  expect(cetianBody(sampleSelf(), settings, { level: -1, chosen: {} })).not.toHaveProperty('da_xian_input')
})

test('the board marks what holds, and changes it', () => {
  const marked = (settings: typeof cetianSettingsDefault) =>
    otherActions(settings).flatMap(({ itemList }) => itemList.filter(({ chosen }) => chosen).map(({ title }) => title))
  expect(marked(cetianSettingsDefault)).toEqual(['隐藏转宫', '郑案命身'])
  const turned = afterAction(afterAction(cetianSettingsDefault, 0, 2), 1, 3)
  expect(marked(turned)).toEqual(['大限转宫', '民间命身'])
  expect(afterAction(turned, 0, 0)).toMatchObject({ showChangeHouse: false, changeHouseType: 1 })
  expect(marked({ ...turned, tianzhangType: 2 })).toEqual(['大限转宫'])
})

test('one or two things can be looked for, and the last five searches stay', () => {
  const choice = { star: 0, star2: 0, branch: 0, palace: 0 }
  expect(searchQuery(choice)).toBe('请选择至少一项')
  expect(searchQuery({ ...choice, star: 1, star2: 2, palace: 3 })).toBe('最多选择两项')
  const queries = [1, 2, 3, 4, 5, 6].map((branch) => searchQuery({ ...choice, branch }))
  const history = queries.reduce<Parameters<typeof withQuery>[0]>(
    (list, query) => (typeof query === 'string' ? list : withQuery(list, query)),
    []
  )
  expect(history.map(({ dizhi }) => dizhi).join('')).toBe('巳辰卯寅丑')
  expect(withQuery(history, { star_name: '', star2_name: '', house_name: '', dizhi: '卯' })).toEqual(history)
})

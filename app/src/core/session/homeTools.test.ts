import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it } from 'vitest'
import { useIndexUtils, useInitial } from '@/store/app'
import { useShow, type ShowInfo } from '@/store/server'
import { buildHomeTools, getHomeToolMap, utilsArrBase } from './homeTools'

const told = (open: Partial<ShowInfo>) => {
  useShow().updateShowInfo({ updated: true, showIndexLuck: true, tips: [], indexUtils: {}, ...open })
}
const allOpen = Object.fromEntries([...utilsArrBase, 'wish', 'chinese'].map((key) => [key.replace('-', '_'), true]))

beforeEach(() => {
  setActivePinia(createPinia())
})

it('shows every tool at first, then what the server has open', () => {
  expect(buildHomeTools()).toEqual(utilsArrBase)
  told({ indexUtils: { lucky_map: true, dice: true, tarot: false, 'answer-book': true } })
  expect(buildHomeTools()).toEqual(['dice', 'lucky-map'])
  told({})
  expect(buildHomeTools()).toEqual([])
  told({ showIndexLuck: false, indexUtils: { tarot: true } })
  expect(buildHomeTools().join()).toBe(
    'testing,chart,natal,lucky-map,calendar,human-design,mayan-totem,mayan-calendar,life-number,lib'
  )
})

const others = (...keys: string[]) => utilsArrBase.filter((key) => !keys.includes(key))

it.each([
  ['what the order lacks follows', ['vedic', 'chinese', 'chart'], ['vedic', 'chart', ...others('vedic', 'chart')]],
  [
    'an order of the usual length hides none',
    [...others('geomancy'), 'wish'],
    [...others('geomancy'), 'wish', 'geomancy']
  ],
  ['a tool that is gone is passed over', ['palmistry', 'toString', 'dice'], ['dice', ...others('dice')]]
])('%s', (_, order, shown) => {
  told({ indexUtils: { ...allOpen, palmistry: true, toString: true } })
  useIndexUtils().setIndexUtilArr(order)
  expect(buildHomeTools()).toEqual(shown)
})

it('names three tools otherwise where a shop asks for it', () => {
  const names = () => ['bazi', 'zhengyu', 'ziwei', 'vedic'].map((key) => getHomeToolMap()[key]?.name)
  expect(names()).toEqual(['八字四柱', '七政四余', '紫微斗数', '印度占星'])
  useInitial().setChannelAndroid('huawei')
  expect(names()).toEqual(['生辰', '政余', '紫微', '印度占星'])
  useInitial().setChannelAndroid('')
  expect(names()[0]).toBe('八字四柱')
})

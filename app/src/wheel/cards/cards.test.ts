import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import type { FixedStar } from '@korvani/contract'
import { addTemplateHelpers } from '@/core/templateHelpers'
import { useSettings } from '@/store/settings'
import FixedStarCard from './FixedStarCard.vue'
import HouseCard from './HouseCard.vue'
import PlanetCard from './PlanetCard.vue'
import type { PlanetInfo } from './planetInfo'

beforeEach(() => setActivePinia(createPinia()))

const global = { plugins: [{ install: addTemplateHelpers }] }
const wordsOf = (card: { text: () => string }) => card.text().replace(/\s/g, '')

const sun: PlanetInfo = {
  title: '太阳-行运',
  planet_type: 1,
  name: 'Sun',
  planetIcon: true,
  constellation: 8,
  degree: 12.57,
  degStr: "12°34'",
  directionStr: '',
  status: 0,
  statusStr: { word: '' },
  house: 0,
  houseName: '',
  hosts: [],
  aspects: []
}
const planetCard = (info: Partial<PlanetInfo>, more = {}) =>
  mount(PlanetCard, { props: { info: { ...sun, ...info }, ...more }, global })

test('a point tells where it stands, and only what there is to tell', () => {
  expect(wordsOf(planetCard({}))).toBe("太阳-行运落入天蝎座12°34'埃及界-水星界十度-太阳")
  const aspect = {
    planet: 'Moon',
    planetName: '月亮',
    type: 3,
    typeStr: '三合 120°',
    degree: 1,
    pass_time: 1,
    left_time: 1
  }
  const full = planetCard({
    directionStr: '逆行',
    status: 4,
    statusStr: { word: '落陷' },
    house: 1,
    houseName: '命宫',
    hosts: [1, 8],
    aspects: [{ ...aspect, direction: 0, overcoming: 2, degree_differ: "1°00'" }]
  })
  expect(wordsOf(full)).toContain("12°34'逆行落陷，第1命宫是第1、8宫的宫主星埃及界-")
  expect(wordsOf(full)).toContain("和月亮左三合120°[-]1°00'")
})

test('terms follow the system that the user chose, and a point without a place in a sign has none', () => {
  useSettings().setSettingsTerm({ termType: 1 })
  expect(wordsOf(planetCard({}))).toContain('托勒密界-木星界')
  expect(wordsOf(planetCard({ degree: 30 }))).not.toContain('界')
})

test.each([0, 15, 29.99])('the symbol of a degree belongs to the degree that has begun (%f)', async (degree) => {
  useSettings().setSettingsBasicCalcs({ showSabian: true })
  const symbols = (await import('./degreeSymbols.json')).default
  const card = planetCard({ constellation: 1, degree })
  await vi.waitFor(() => {
    expect(wordsOf(card)).toContain(symbols[0]?.[Math.floor(degree)]?.replace(/\s/g, ''))
  })
})

test('a way on from a point gets the record that is shown', async () => {
  const success = vi.fn()
  const card = planetCard({}, { btnText: '查看单点', success })
  await card.get('button').trigger('click')
  expect(success).toHaveBeenCalledExactlyOnceWith(sun)
})

test('a house names itself and its cusp', () => {
  const house = { num: 12, name: '玄秘宫', constellation: 1, degree_str: "5°07'" }
  expect(wordsOf(mount(HouseCard, { props: { house }, global }))).toBe("第12宫·玄秘宫白羊座5°07'")
})

test('a star tells whom it touches, and the first two things that are said of it', () => {
  const star: FixedStar = {
    name: 'Sirius',
    name_ch: '天狼星',
    alias: 'αCMa',
    lng: 0,
    constellation: 4,
    degree_str: "14°05'",
    house: 1,
    house_degree_str: '',
    aspects: [{ planet: 'Sun', degree_differ: '' }],
    specific: ['better', 'bad', 'good'],
    related_planets: ['Mars', '我的点'],
    desc: '亮。'
  }
  const cardOf = (given: Partial<FixedStar>) =>
    wordsOf(mount(FixedStarCard, { props: { star: { ...star, ...given } }, global }))
  expect(cardOf({})).toBe("天狼星位于巨蟹座14°05'，合太阳αCMa[大吉+凶]火星我的点亮。")
  expect(cardOf({ aspects: [], specific: [], related_planets: [], desc: '' })).toBe("天狼星位于巨蟹座14°05'αCMa[]")
})

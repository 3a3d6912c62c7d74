import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test } from 'vitest'
import type { CustomArabicPoint } from '@korvani/contract'
import { makeBirthRecord } from '@/store/birthRecord'
import { chartSetting, type ChartSettingPreset } from '@/store/chartSettings'
import { useSettings } from '@/store/settings'
import { chartRequest, type ChartInputs } from './chartRequest'
import { requestText } from './requestText'

const birth = makeBirthRecord({
  lat: 31.2,
  lng: 121.5,
  latCurrent: 22.3,
  lngCurrent: 114.2,
  time: '16:30:05',
  summer: 1
})
const transit = { date: '2025-06-01', time: '09:05', zone: -9 }
const preset = (index: number) => chartSetting('natal', index) as ChartSettingPreset

beforeEach(() => setActivePinia(createPinia()))

const bodyWith = (inputs: Partial<ChartInputs>) =>
  chartRequest({
    kind: 'natal',
    birth,
    transit,
    toHouse: 1,
    preset: preset(0),
    settings: useSettings(),
    arabicPoints: [],
    ...inputs
  })

test('asks for the birth as it was recorded, and for the moment at the place of residence', () => {
  expect(bodyWith({})).toMatchObject({
    lat: 31.2,
    lng: 121.5,
    date: '2000-03-01',
    time: '16:30:05',
    summer: 1,
    birth_zone: -8,
    transit_lat: 22.3,
    transit_lng: 114.2,
    transit_date: '2025-06-01',
    transit_time: '09:05',
    transit_zone: -9
  })
})

test('turns the choices of a preset into what the server computes with', () => {
  expect(bodyWith({})).toMatchObject({
    flag: 0,
    hsys: 'P',
    sid_mode: 0,
    aspect_calc_type: 1,
    orbs: [7, 6, 6, 6, 6, 3, 3, 3, 3, 3],
    orbs_light: {}
  })
  const classical = { ...preset(1), zodiacTypeIndex: 1, sidModeIndex: 9 }
  expect(bodyWith({ preset: classical })).toMatchObject({
    flag: 1,
    hsys: 'B',
    sid_mode: 29,
    aspect_calc_type: 2,
    orbs: [],
    orbs_light: { Sun: 15, Other: 5 }
  })
  expect(bodyWith({ preset: { ...preset(0), houseTypeIndex: 99 } })).toMatchObject({ hsys: 'P' })
})

test.each([
  [false, 14, 0, ''],
  [true, 1, 1, ''],
  [true, 12, 12, ''],
  [true, 13, 0, 'Sun'],
  [true, 24, 0, 'Lilith']
])('counts houses from elsewhere only beside the classical board (%s, %i)', (board, toHouse, house, planet) => {
  useSettings().setSettingsInterface({ paramPlugInClassical: board })
  expect(bodyWith({ toHouse })).toMatchObject({ to_house_int: house, to_planet_house: planet })
})

test("names the user's own points and leaves deleted ones out", () => {
  const own = (id: number, name: string, is_del: 0 | 1) => ({ id, name, is_del }) as CustomArabicPoint
  useSettings().setSettingsArabicPoint({ pointsAspect: ['SpiritPoint'], customsAspect: [1, 3] })
  const arabicPoints = [own(1, '甲', 0), own(2, '乙', 0), own(3, '丙', 1)]
  expect(bodyWith({ arabicPoints })).toMatchObject({
    arabic_customs: [{ name: '甲' }, { name: '乙' }],
    points_aspect: ['SpiritPoint'],
    customs_aspect: ['甲']
  })
})

test('of more own points than a chart can hold the first ones count', () => {
  const arabicPoints = Array.from({ length: 40 }, (_, id) => ({ id, name: `点${id}`, is_del: 0 }) as CustomArabicPoint)
  useSettings().setSettingsArabicPoint({ pointsAspect: [], customsAspect: arabicPoints.map(({ id }) => id) })
  const { customs_aspect } = bodyWith({ arabicPoints })
  expect([customs_aspect.length, customs_aspect.at(-1)]).toEqual([30, '点29'])
})

test('only the return that the user wants among the stars is counted there', () => {
  useSettings().setSettingsReturnChart({ useSiderealForLunarReturnChart: true })
  const sidereal = (['solarReturn', 'lunarReturn', 'natal'] as const).filter(
    (kind) => bodyWith({ kind }).use_sidereal_for_return_chart
  )
  expect(sidereal).toEqual(['lunarReturn'])
})

const oneBirth = [
  'natal',
  'transit',
  'datetime',
  'secondaryProgression',
  'tertiaryProgression',
  'solarReturn',
  'lunarReturn',
  'solarArc',
  'divisional12',
  'divisional13',
  'firdaria',
  'profection',
  'reLocation',
  'draconic'
] as const
const moving = oneBirth.slice(1, 8)

test.each<[string, () => Partial<ChartInputs>, readonly string[]]>([
  ['the moment', () => ({ transit: { ...transit, time: '09:06' } }), moving],
  ['its zone', () => ({ transit: { ...transit, zone: -8 } }), moving],
  ['the birth', () => ({ birth: { ...birth, time: '16:31' } }), oneBirth],
  ['the place', () => ({ place: { lat: 1, lng: 2 } }), oneBirth],
  ['the residence', () => ({ birth: { ...birth, latCurrent: 1 } }), ['transit', 'solarReturn', 'lunarReturn']],
  ['the remark', () => ({ birth: { ...birth, remark: 'x' } }), []],
  ['the node', () => (useSettings().setSettingsBasicCalcs({ nodeTrue: true }), {}), oneBirth],
  [
    'the days of a year',
    () => (useSettings().setSettingsBasicCalcs({ dayNumPerYear: 4 }), {}),
    ['secondaryProgression', 'solarArc']
  ],
  ['the classical board', () => (useSettings().setSettingsInterface({ paramPlugInClassical: true }), {}), []],
  [
    'the house that the board counts from',
    () => (useSettings().setSettingsInterface({ paramPlugInClassical: true }), { toHouse: 7 }),
    oneBirth
  ],
  [
    'the place of returns',
    () => (useSettings().setSettingsReturnChart({ returnAddressType: 1 }), {}),
    ['solarReturn', 'lunarReturn']
  ]
])('%s concerns the charts that are made of it, and no others', (_, change, concerned) => {
  const before = oneBirth.map((kind) => requestText(kind, bodyWith({ kind })))
  const changed = change()
  expect(oneBirth.filter((kind, index) => requestText(kind, bodyWith({ kind, ...changed })) !== before[index])).toEqual(
    concerned
  )
})

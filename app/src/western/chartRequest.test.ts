import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test } from 'vitest'
import type { CustomArabicPoint } from '@korvani/contract'
import { makeBirthRecord } from '@/store/birthRecord'
import { chartSetting, type ChartSettingPreset } from '@/store/chartSettings'
import { useSettings } from '@/store/settings'
import { chartRequest, type ChartInputs } from './chartRequest'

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
  chartRequest({ birth, transit, toHouse: 1, preset: preset(0), settings: useSettings(), arabicPoints: [], ...inputs })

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

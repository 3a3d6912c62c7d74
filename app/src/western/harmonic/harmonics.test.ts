import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test } from 'vitest'
import { requestText } from '@/chart-page/requestText'
import { makeBirthRecord } from '@/store/birthRecord'
import { chartSetting, type ChartSettingPreset } from '@/store/chartSettings'
import { useSettings } from '@/store/settings'
import { factorText, harmonicRequest, harmonicTabs } from './harmonics'

beforeEach(() => setActivePinia(createPinia()))

const request = ({ number = 4, planet = 0, date = '2025-03-01' } = {}) =>
  harmonicRequest({
    birth: makeBirthRecord({}),
    transit: { date, time: '09:05', zone: -8 },
    choice: { number, planet },
    preset: chartSetting('harmonic') as ChartSettingPreset,
    comparePreset: chartSetting('harmonicCompare'),
    settings: useSettings(),
    arabicPoints: []
  })

test('every request tells the number, the planet and the age', () => {
  expect(request()).toMatchObject({ harmonic: 5, harmonic_planet: 'Sun', harmonic_age: 25, harmonic_age_type: 0 })
  expect(request({ number: 10, planet: 15 })).toMatchObject({ harmonic: 12, harmonic_planet: 'Vesta' })
  expect(request({ date: '1999-01-01' })).toMatchObject({ harmonic_age: 0 })
  expect(request()).not.toHaveProperty('to_house_int')
})

test.each([
  [{ number: 5 }, ['倍数泛音']],
  [{ planet: 3 }, ['行星泛音']],
  [{ date: '2026-03-01' }, ['年纪泛音']]
])('a choice concerns its own chart alone: %o', (choice, labels) => {
  const stale = harmonicTabs.filter(({ name }) => requestText(name, request(choice)) !== requestText(name, request()))
  expect(stale.map(({ label }) => label)).toEqual(labels)
})

test('the factor stands under the wheel', () => {
  expect(factorText('harmonic', 5, 0)).toBe('泛音倍数：5.00')
  expect(factorText('harmonicPlanet', 341.05, 0)).toBe('行星dhi：341.0500')
  expect(factorText('harmonicAge', 27.5, 0)).toBe('泛音年纪+1：27.5000')
  expect(factorText('harmonicAge', 26.5, 1)).toBe('泛音年纪：26.5000')
  expect(factorText('harmonicAge', undefined, 1)).toBe('')
})

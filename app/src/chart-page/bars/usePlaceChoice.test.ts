import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { popActionSheet, popModalAddress, popModalConfirm } from '@/core/sheets'
import * as device from '@/platform/device'
import { toast } from '@/platform/feedback'
import { simulatedLocation } from '@/platform/location'
import { offerToPages } from '@/platform/pages'
import { makeBirthRecord } from '@/store/birthRecord'
import { usePlaceChoice } from './usePlaceChoice'

vi.mock('@/core/sheets', () => ({ popActionSheet: vi.fn(), popModalConfirm: vi.fn(), popModalAddress: vi.fn() }))
vi.mock('@/core/places/regions', () => ({ loadRegions: () => [] }))
vi.mock('@/platform/feedback', () => ({ toast: vi.fn() }))
vi.mock('@/platform/pages', () => ({ offerToPages: vi.fn(), openPage: vi.fn() }))
vi.spyOn(device, 'isSimulated').mockReturnValue(true)

const person = { lat: 31.2, lng: 121.5, birthZone: -8, latCurrent: 51.5, lngCurrent: -0.1, zoneCurrent: 0 }
const start = { ...simulatedLocation }
beforeEach(() => {
  setActivePinia(createPinia())
  vi.clearAllMocks()
  Object.assign(simulatedLocation, start)
})

async function tap(place: ReturnType<typeof usePlaceChoice>, tapIndex: number) {
  place.choose()
  vi.mocked(popActionSheet).mock.lastCall?.[0].success?.({ tapIndex })
  await flushPromises()
}

test('places of the record follow it, and say so to the page', async () => {
  const birth = ref(makeBirthRecord(person))
  const told = vi.fn()
  const place = usePlaceChoice(() => birth.value, told)
  expect(place.name).toBe('默认地点')
  await tap(place, 1)
  expect(place).toMatchObject({ name: '居住地', lat: 51.5, lng: -0.1 })
  expect(told).toHaveBeenCalledExactlyOnceWith('residence')
  birth.value = makeBirthRecord({ ...person, latCurrent: 22.3 })
  expect(place.lat).toBe(22.3)
})

test('the device is asked once unbidden; the residence stands in for it, but for nothing that was chosen', async () => {
  simulatedLocation.position = undefined
  const place = usePlaceChoice(() => makeBirthRecord(person))
  await place.locateAtFirst()
  expect(place.name).toBe('居住地')
  expect(toast).not.toHaveBeenCalled()

  simulatedLocation.position = { lat: 39.91234, lng: 116.4 }
  const other = usePlaceChoice(() => makeBirthRecord(person))
  const asked = other.locateAtFirst()
  await tap(other, 0)
  await asked
  expect(other.name).toBe('出生地')
  await tap(other, 2)
  expect(other).toMatchObject({ name: '自动定位', lat: 39.91, lng: 116.4 })
  void tap(other, 2)
  await tap(other, 1)
  expect(other.name).toBe('居住地')
})

test('each place has the clock of each day; a region of China keeps its own on a phone that is abroad', async () => {
  vi.stubEnv('TZ', 'America/New_York')
  const place = usePlaceChoice(() => makeBirthRecord(person))
  expect(place.zoneOn('2027-07-01')).toBe(-8)
  await tap(place, 3)
  vi.mocked(popModalAddress).mock.lastCall?.[0].success?.({ lat: 30.2, lng: 103.1, address: '四川,雅安,天全' })
  expect(place).toMatchObject({ name: '手动定位', lat: 30.2 })
  expect(place.zoneOn('2027-07-01')).toBe(-8)
  await tap(place, 2)
  expect(['2027-03-13', '2027-03-14', '2027-12-01'].map(place.zoneOn)).toEqual([5, 4, 5])
  const offered = Object.assign({}, ...vi.mocked(offerToPages).mock.calls.flat()) as Record<
    string,
    (found: object) => void
  >
  offered['setAddressBySearch']?.({ lat: 19.07, lng: 72.88, zoneId: 7, zoneName: 'Asia/Kolkata' })
  expect(place.zoneOn('2027-07-01')).toBe(-5.5)
})

test.each([
  ['location is off', { enabled: false }],
  ['user has refused it to the app', { permission: 2 as const }]
])('a phone whose %s is helped to its settings, and keeps the place', async (_, state) => {
  vi.spyOn(device, 'deviceInfo').mockReturnValue({ type: 'phone', system: 'ios', brand: 'apple', channel: 'appstore' })
  Object.assign(simulatedLocation, state)
  const place = usePlaceChoice(() => makeBirthRecord(person))
  await tap(place, 2)
  expect(toast).toHaveBeenCalledWith('自动定位失败', { duration: 500 })
  expect(place.name).toBe('默认地点')
  vi.mocked(popModalConfirm).mock.lastCall?.[0].success?.({ confirm: true, index: 0 })
  expect(device.handedToDevice.at(-1)?.service).toBe('locationSettings')
})

import { beforeEach, expect, test, vi } from 'vitest'
import { zwdsSettingsDefault } from '@/chinese/stores'
import * as storage from '@/platform/storage'
import type { ShowInfo } from '@/store/server'
import { startWith } from '@/store/startWith'
import {
  circumambulationsSettingsDefault,
  primaryDirectionsSettingsDefault,
  useCircumambulations
} from '@/timing/store'
import { useVedic, vedicSettingsDefault } from '@/vedic/store'
import { repairSettingsCaches, visibleRepairModules } from './repair'

const shown = (indexUtils: Record<string, boolean> = {}, showIndexAstro = true) =>
  visibleRepairModules({ updated: true, tips: [], showIndexAstro, indexUtils } satisfies ShowInfo)
const only = (id: string) => shown().filter((module) => module.id === id)

beforeEach(() => void vi.spyOn(console, 'warn').mockReturnValue())

test('a system is put right in the store and on the device, and only this one', async () => {
  await startWith({
    vedicSettings: {
      ...vedicSettingsDefault,
      dasaType: 7,
      kalachakraMethod: '2',
      ayanamsa: '5',
      divisionOptions: null
    },
    zwdsSettings: { ...zwdsSettingsDefault, leapType: '1' }
  })
  expect(await repairSettingsCaches(only('vedic'))).toEqual({ success: 1, failed: 0, changed: 1 })
  const sound = { ...vedicSettingsDefault, kalachakraMethod: 2, ayanamsa: 5 }
  expect(storage.readStored('vedicSettings')).toEqual(sound)
  expect(useVedic().vedicSettings).toEqual(sound)
  expect(storage.readStored('zwdsSettings')).toMatchObject({ leapType: '1' })
  expect(await repairSettingsCaches(only('vedic'))).toEqual({ success: 1, failed: 0, changed: 0 })
})

test('ages that do not run from one to another are replaced', async () => {
  await startWith({
    primaryDirectionsSettings: { ...primaryDirectionsSettingsDefault, ageRange: [30] },
    circumambulationsSettings: { ageRange: [30] }
  })
  await repairSettingsCaches(only('primaryDirections'))
  expect(storage.readStored('primaryDirectionsSettings')).toEqual(primaryDirectionsSettingsDefault)
  expect(useCircumambulations().circumambulationsSettings).toEqual(circumambulationsSettingsDefault)
})

test('a device that keeps nothing is not reported as repaired', async () => {
  await startWith()
  vi.spyOn(storage, 'writeStored').mockResolvedValueOnce(false)
  expect(await repairSettingsCaches(shown())).toEqual({ success: 8, failed: 1, changed: 8 })
})

test('the tools that the server has open can be repaired', () => {
  const labels = (...given: Parameters<typeof shown>) => shown(...given).map(({ label }) => label)
  expect(labels()).toHaveLength(9)
  expect(labels({ zhengyu: true, bazi: false })).toEqual(['七政四余', '天星择日'])
  expect(labels({}, false)).toEqual([])
})

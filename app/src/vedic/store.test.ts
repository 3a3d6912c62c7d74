import { expect, test } from 'vitest'
import { readStored } from '@/platform/storage'
import { startWith } from '@/store/startWith'
import { useVedic, vedicSettingsDefault } from './store'

test.each([
  ['2', 2],
  [2.9, 2],
  [4, 0],
  [-1, 0],
  ['none', 0],
  [null, 0]
])('the dasa %j reads as %i, stored or set', async (given, dasaType) => {
  await startWith({ vedicSettings: { dasaType: given } })
  expect(useVedic().vedicSettings.dasaType).toBe(dasaType)
  useVedic().setVedicSetting({ ...vedicSettingsDefault, dasaType: given as number }, true)
  expect(readStored('vedicSettings')).toMatchObject({ dasaType })
})

test('a stored record gains the divisions that it lacks', async () => {
  await startWith({ vedicSettings: { kalachakraMethod: 6, divisionOptions: { D9Mode: 2 } } })
  expect(useVedic().vedicSettings).toEqual({
    ...vedicSettingsDefault,
    kalachakraMethod: 6,
    divisionOptions: { ...vedicSettingsDefault.divisionOptions, D9Mode: 2 }
  })
})

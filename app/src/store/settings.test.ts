import { expect, test } from 'vitest'
import { readStored } from '@/platform/storage'
import { useSettings } from './settings'
import { startWith } from './startWith'

test('a group changes by its own setter or by its name, and is stored whole', async () => {
  await startWith({ settingsTerm: { faceType: 1 } })
  const settings = useSettings()
  settings.setSettingsTerm({ termType: 1 }, true)
  expect(readStored('settingsTerm')).toEqual({ termType: 1, faceType: 1, triplicityType: 0 })
  settings.changeGroup('settingsTerm', { triplicityType: 3 }, true)
  settings.changeGroup('settingsTerm', undefined, true)
  expect(readStored('settingsTerm')).toEqual({ termType: 1, faceType: 1, triplicityType: 3 })
  expect(settings.settingsClassicalCalcs.triplicityType).toBe(0)
})

test('the defaults come back in every group, again and again', async () => {
  await startWith({ settingsInterface: { birthTypeDefault: 5, fromAnotherVersion: 1 } })
  const settings = useSettings()
  settings.setDefault()
  expect(settings.settingsInterface).toMatchObject({ birthTypeDefault: 2, fromAnotherVersion: 1 })
  settings.settingsClassicalCalcs.fixedStarPlanets.pop()
  settings.setDefault()
  expect(settings.settingsClassicalCalcs.fixedStarPlanets).toContain('Fortune')
  expect(readStored('settingsLight')).toEqual({ lightType: 0, lightSuroundType: 0 })
})

import type { UserSettings } from '@korvani/contract'
import { useLogin } from '@/store/server'
import { useAutoSync, useSettings, type Settings, type SettingsGroup } from '@/store/settings'
import { request } from './request'

/**
 * Changes fields of one group of settings, for good. With automatic sync all groups follow into the account.
 *
 *   ManulChangeSettings({ method: 'settingsTerm', obj: { termType: 1 } })
 */
export function ManulChangeSettings<Group extends SettingsGroup>({
  method,
  obj
}: {
  method: Group
  obj: Partial<Settings[Group]>
}) {
  useSettings().changeGroup(method, obj, true)
  const { autoSync, settings } = useAutoSync().syncSettings
  if (autoSync && settings) void upload()
}

let uploading = false
let changed = false

/** One upload after the other: the account ends up with the last state, however fast the changes come. */
async function upload() {
  changed = true
  if (uploading) return
  uploading = true
  while (changed) {
    changed = false
    if (!useLogin().loginInfo) continue
    try {
      await request.post('/UserSettings/Upload', allGroups(), { showToast: false, background: true })
    } catch (error) {
      console.warn('the settings could not be uploaded', error)
    }
  }
  uploading = false
}

function allGroups(): UserSettings {
  const settings = useSettings()
  return {
    version: 1,
    firdaria: settings.settingsFirdaria,
    annualProfections: settings.settingsAnnualProfections,
    continuousProfections: settings.settingsContinuousProfections,
    basicCalcs: settings.settingsBasicCalcs,
    classicalCalcs: settings.settingsClassicalCalcs,
    decennial: settings.settingsDecennial,
    light: settings.settingsLight,
    midPoint: settings.settingsMidPoint,
    returnChart: settings.settingsReturnChart,
    term: settings.settingsTerm,
    zodiacalReleasing: settings.settingsZodiacalReleasing,
    interfaceSetting: settings.settingsInterface,
    arabicPoint: settings.settingsArabicPoint
  }
}

import { useSettings, type Settings, type SettingsGroup } from '@/store/settings'
import { noteChanges } from '@/store/syncMarks'
import { syncSettings } from './sync/settings'

/**
 * Changes fields of one group of settings, for good. With automatic sync they follow into the account.
 *
 *   manualChangeSettings({ method: 'settingsTerm', obj: { termType: 1 } })
 */
export function manualChangeSettings<Group extends SettingsGroup>({
  method,
  obj
}: {
  method: Group
  obj: Partial<Settings[Group]>
}) {
  useSettings().changeGroup(method, obj, true)
  noteChanges([method], Object.keys(obj))
  void syncSettings()
}

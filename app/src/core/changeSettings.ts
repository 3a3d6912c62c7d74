import { useAutoSync, useSettings, type Settings, type SettingsGroup } from '@/store/settings'
import { uploadUserSettings } from './sync/settings'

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
  if (autoSync && settings) void uploadUserSettings({ loading: false })
}

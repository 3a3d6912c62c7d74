import { useLogin } from '@/store/server'
import { useAutoSync } from '@/store/settings'
import { syncBirths } from './births'
import { syncSettings } from './settings'
import { syncArabicPoints, syncChartStyles } from './userRecords'

const silently = { loading: false, showToast: false }

/** For the moments after a point was changed. */
export function autoSyncArabicPoints() {
  const { autoSync, arabicPoints } = useAutoSync().syncSettings
  if (autoSync && arabicPoints) void syncArabicPoints(silently)
}

/** For the moments after a style was changed. */
export function autoSyncChartStyles() {
  const { autoSync, chartStyles } = useAutoSync().syncSettings
  if (autoSync && chartStyles) void syncChartStyles(silently)
}

/** At launch, after a login, and whenever the account may be reached again. */
export function runAutoSync() {
  const { autoSync, birth } = useAutoSync().syncSettings
  if (!useLogin().loginInfo || !autoSync) return
  if (birth) void syncBirths(silently)
  autoSyncArabicPoints()
  autoSyncChartStyles()
  void syncSettings()
}

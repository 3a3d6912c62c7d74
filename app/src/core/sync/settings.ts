import type { UserSettings } from '@korvani/contract'
import { toast } from '@/platform/feedback'
import { isChartSettingEntry, soundEntry, useChartSettings } from '@/store/chartSettings'
import { useAutoSync, useSettings, type SettingsGroup } from '@/store/settings'
import { request } from '../requests/request'
import { s2t } from '../words/s2t'
import { inTurn } from './inTurn'
import { askAccount, type SyncOptions } from './syncCall'

// Settings go up when they are changed, and come down only when the user asks for them.

const groups: Record<keyof Omit<UserSettings, 'version'>, SettingsGroup> = {
  firdaria: 'settingsFirdaria',
  annualProfections: 'settingsAnnualProfections',
  continuousProfections: 'settingsContinuousProfections',
  basicCalcs: 'settingsBasicCalcs',
  classicalCalcs: 'settingsClassicalCalcs',
  decennial: 'settingsDecennial',
  light: 'settingsLight',
  midPoint: 'settingsMidPoint',
  returnChart: 'settingsReturnChart',
  term: 'settingsTerm',
  zodiacalReleasing: 'settingsZodiacalReleasing',
  interfaceSetting: 'settingsInterface',
  arabicPoint: 'settingsArabicPoint'
}
const groupKeys = Object.keys(groups) as (keyof typeof groups)[]

/** The options for Western charts and classical techniques, all groups of them. */
export const uploadUserSettings = inTurn(async (options: SyncOptions = {}) => {
  const held = useSettings()
  const sent = Object.fromEntries(groupKeys.map((key) => [key, held[groups[key]] as object]))
  const ask = askAccount(
    (how) => request.post('/UserSettings/Upload', { version: 1, ...sent } as UserSettings, how),
    options
  )
  if (await ask) tell('上传成功', options)
})

/** Fields that the account does not know keep their values. */
export const downloadUserSettings = inTurn(async (options: SyncOptions = {}) => {
  const answer = await askAccount((how) => request.post('/UserSettings/Download', {}, how), options)
  if (!answer) return
  const { data } = answer
  if (!data) return tell(nothingThere, options)
  for (const key of groupKeys) useSettings().changeGroup(groups[key], data[key], true)
  tell('下载成功', options)
})

/** The presets of a kind of chart; of every kind when none is named. */
export const uploadChartSettings = inTurn(async ({ chartName = '', ...options }: ChartSyncOptions = {}) => {
  const entries = Object.entries(useChartSettings().chartSettingMap)
  const list = Object.fromEntries(entries.filter(([name]) => !chartName || name === chartName))
  const body = { version: 1 as const, list }
  if (await askAccount((how) => request.post('/UserChartSettings/Upload', body, how), options))
    tell('上传成功', options)
})

/** Kinds that the account does not know keep their presets. */
export const downloadChartSettings = inTurn(async (options: SyncOptions = {}) => {
  const answer = await askAccount((how) => request.post('/UserChartSettings/Download', {}, how), options)
  if (!answer) return
  const sent = Object.entries(answer.data.list)
  for (const [name, data] of sent) {
    if (isChartSettingEntry(data)) useChartSettings().setChartSetting({ name, data: soundEntry(name, data) }, true)
  }
  tell(sent.length ? '下载成功' : nothingThere, options)
})

/** For the moments after a preset was changed. */
export function autoUploadChartSettings({ chartName = '' } = {}) {
  const { autoSync, settings, chartSettings } = useAutoSync().syncSettings
  if (autoSync && settings && chartSettings) void uploadChartSettings({ chartName, loading: false })
}

type ChartSyncOptions = SyncOptions & { chartName?: string }

const nothingThere = '云端还没有保存过设置'

function tell(text: string, { showToast = false }: SyncOptions) {
  if (showToast) toast(s2t(text))
}

/** A group of settings. The phone knows its fields, the server only keeps them. */
type SettingsRecord = Record<string, unknown>

/** The options for Western charts and classical techniques. */
export interface UserSettings {
  version: 1
  firdaria: SettingsRecord
  annualProfections: SettingsRecord
  continuousProfections: SettingsRecord
  basicCalcs: SettingsRecord
  classicalCalcs: SettingsRecord
  decennial: SettingsRecord
  light: SettingsRecord
  midPoint: SettingsRecord
  returnChart: SettingsRecord
  term: SettingsRecord
  zodiacalReleasing: SettingsRecord
  interfaceSetting: SettingsRecord
  arabicPoint: SettingsRecord
}

/**
 * The presets of a kind, and the ways to those parts that were changed on the phone: `["list", "0", "houseTypeIndex"]`. The
 * account keeps its other parts. Without `changed` it takes over all of them.
 */
type SentPresets = object & { changed?: string[][] }

export interface SettingsApi {
  /** Fields that are left out stay as they are. */
  '/UserSettings/Upload': { body: UserSettings; data: null }
  /** Null when the account holds none. */
  '/UserSettings/Download': { body: object; data: UserSettings | null }

  /** The presets of these kinds of charts; those of others stay. */
  '/UserChartSettings/Upload': { body: { version: 1; list: Record<string, SentPresets> }; data: null }
  '/UserChartSettings/Download': { body: object; data: { list: Record<string, object> } }
}

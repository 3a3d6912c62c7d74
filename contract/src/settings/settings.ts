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

/** What a phone knows of the account beside the settings that it sends. Earlier versions of the app do not tell it. */
export interface KnownSettings {
  /** How far it has heard the account. */
  since?: number
  /**
   * When the account took what is sent again, by the way to it: "term.termType", "natal.list.0.houseTypeIndex". It gives way
   * to everything newer.
   */
  times?: Record<string, number>
}

export interface TakenSettings {
  until: number
  /** The account comes from a backup and lacks what was sent since. */
  isBehind: boolean
}

export interface SettingsApi {
  /** Fields that are left out stay as they are. */
  '/UserSettings/Upload': { body: UserSettings & KnownSettings; data: TakenSettings }
  /** Null when the account holds none. */
  '/UserSettings/Download': { body: object; data: UserSettings | null }

  /** The presets of these kinds of charts; those of others stay. */
  '/UserChartSettings/Upload': {
    body: { version: 1; list: Record<string, SentPresets> } & KnownSettings
    data: TakenSettings
  }
  '/UserChartSettings/Download': { body: object; data: { list: Record<string, object> } }
}

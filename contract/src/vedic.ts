import type { BirthMoment } from './births/moment'
import type { Twelve } from './western/charts'

// Signs and houses count 1 to 12, signs from Aries. Longitudes are degrees of the zodiac that was asked for.

/** The seven that rule signs; strength, friendship and ashtakavarga are theirs. */
export type VedicPlanetKey = 'Sun' | 'Moon' | 'Mercury' | 'Venus' | 'Mars' | 'Jupiter' | 'Saturn'
/** What every chart shows. */
export type VedicPointKey = 'Asc' | VedicPlanetKey | 'NorthNode' | 'SouthNode'

/** The methods of the divisions that have several, as positions in their lists of options. */
export interface VedicDivisionOptions {
  D2Mode: number
  D3Mode: number
  D4Mode: number
  D5Mode: number
  D8Mode: number
  D9Mode: number
  D11Mode: number
  D30Mode: number
}

/** A birth, or the sky of any other moment and place, and how it is calculated. */
export interface VedicBody extends BirthMoment {
  sex: number
  /** 0 to 8, 27, 29 and 30 by the list of the settings; 255 takes `ayan_t0`, which the others ignore. */
  ayanamsa: number
  /** Degrees. */
  ayan_t0: number
  /** 0 as seen from the Earth, 1 where the planets truly are by now. */
  planet_position: number
  /** 0 tropical, which leaves the ayanamsa out; 1 sidereal. */
  flag: number
  node_true: boolean
  division_options: VedicDivisionOptions
}

export interface VedicChartBody extends VedicBody {
  /** 1 to 12, 16, 20, 24, 27, 30, 40, 45 or 60. */
  division: number
  /** The house that becomes the first, 1 to 12; 1 turns nothing. */
  house_change: number
}

export interface VedicPlanetChartBody extends VedicBody {
  /** The point whose sign becomes the first house. */
  planet_name: VedicPointKey
}

/** One of the 27 lunar mansions. */
export interface Nakshatra {
  /** English: "Purva Phalguni". */
  name: string
  /** 张宿 */
  name_ch: string
  /** The point that rules it, and with it a dasa. */
  host: VedicPointKey
  /** Its quarter, 1 to 4. */
  pada: number
}

/** Where something stands in the chart. */
export interface VedicPlace {
  constellation: number
  /** Within the sign. In a division its part of a sign is stretched to thirty degrees. */
  degree: number
  /** 5°07' */
  degree_str: string
  house: number
  /** By the longitude in the sky, so that it is the same in every division. */
  nakshatra: Nakshatra
}

export interface VedicPoint extends VedicPlace {
  name: VedicPointKey
  /** In the sky, whatever the division: karakas go by its degrees within the sign. */
  lng: number
  /** Degrees a day, negative while retrograde; 0 for the ascendant. */
  speed: number
}

export type UpagrahaName =
  | 'Gulika'
  | 'Maandi'
  | 'Kaala'
  | 'Mrityu'
  | 'Artha Praharaka'
  | 'Yama Ghantaka'
  | 'Dhuma'
  | 'Vyatipata'
  | 'Parivesha'
  | 'Indrachapa'
  | 'Upaketu'

export type SpecialLagnaName =
  'Bhava Lagna' | 'Hora Lagna' | 'Ghati Lagna' | 'Sree Lagna' | 'Indu Lagna' | 'Pranapada Lagna'

export interface Arudha {
  /** AL, A2 to A11, UL. */
  name: string
  sign: number
  house: number
}

/** 1 great friend, 2 friend, 3 neutral, 4 enemy, 5 great enemy. */
export type VedicFriendship = 1 | 2 | 3 | 4 | 5

export interface AshtakavargaRow {
  /** SAV is the sum of the seven planets. */
  name: VedicPlanetKey | 'SAV'
  /** Of the houses from the first on. */
  scores: number[]
}

export interface VedicYoga {
  /** English; the same as the id. */
  name: string
  id: string
  name_ch: string
  /** What stands where. */
  brief_definition: string
  meaning: string
}

export interface Panchanga {
  /** The weekday, 0 for Sunday; it begins with sunrise. */
  vara: number
  /** The day of the Moon: "Shukla Ashtami", 白月初八. */
  tithi: { name: string; name_ch: string }
  /** The Moon's. */
  nakshatra: { name: string; name_ch: string }
  /** English, as the next. */
  yoga: string
  karana: string
}

export interface VedicChart {
  /** Degrees; 0 in a tropical chart. */
  ayanamsa: number
  /** Ascendant, Sun, Moon, Mars, Mercury, Jupiter, Venus, Saturn, northern and southern node. */
  planets: VedicPoint[]
  /** The sign of each house. In the bhava chart too, where only the points change house. */
  houses: Twelve<{ constellation: number }>
  /**
   * Those that are counted from sunrise are missing where the Sun does not rise or set that day: the first six
   * upagrahas, and of the lagnas all but Sree and Indu.
   */
  upagrahas: (VedicPlace & { name: UpagrahaName })[]
  other_lagnas: (VedicPlace & { name: SpecialLagnaName })[]
  /** Twelve, AL first and UL last. */
  arudha_lagna_signs: Arudha[]
  /** How each planet stands towards the others. */
  friend_enemy_relationship: Record<VedicPlanetKey, Partial<Record<VedicPlanetKey, VedicFriendship>>>
  /** The seven planets and their sum. */
  ashtakavargas: AshtakavargaRow[]
  /** Those that hold in this chart; seldom none. */
  yoga_results: VedicYoga[]
  panchanga: Panchanga
  is_day_birth: boolean
  /**
   * By the clock of the birth, yyyy-MM-dd HH:mm: the day from one sunrise to the next in which the moment lies. Missing
   * where there is none.
   */
  sun_rise?: string
  sun_set?: string
  next_sun_rise_ts?: string
  /** The first after sunrise. */
  moon_rise?: string
  moon_set?: string
}

export type ShadbalaPart =
  | 'total'
  | 'sthan_bala'
  | 'dig_bala'
  | 'kaal_bala'
  | 'chesht_bala'
  | 'naisargika_bala'
  | 'drik_bala'
  // Of kaal_bala.
  | 'natonnata_bala'
  | 'paksha_bala'
  | 'tribhaga_bala'
  | 'varsha_masa_dina_hora_bala'
  | 'abda_bala'
  | 'masa_bala'
  | 'vaara_bala'
  | 'hora_bala'
  | 'ayana_bala'
  | 'yuddha_bala'
  // Of sthan_bala.
  | 'uccha_bala'
  | 'sapt_varga_bala'
  | 'oja_yugma_bala'
  | 'kendradi_bala'
  | 'dreshkan_bala'

export type OfVedicPlanets = Record<VedicPlanetKey, number>

/** In virupas; sixty are one rupa. */
export interface Shadbala {
  scores: Record<ShadbalaPart, OfVedicPlanets>
  requirement_total: OfVedicPlanets
  requirement_rupas: OfVedicPlanets
}

export interface VedicApi {
  '/Vedic/ChartData': { body: VedicChartBody; data: VedicChart }
  /** The birth chart seen from a point. */
  '/Vedic/PlanetChartData': { body: VedicPlanetChartBody; data: VedicChart }
  /** The birth chart with its points in houses of unequal size around the angles. */
  '/Vedic/BhavaChartData': { body: VedicBody; data: VedicChart }
  /** Where dasas may start: the ten points with their longitudes. */
  '/Vedic/GetVimsottariDasaPlanets': { body: VedicBody; data: { name: VedicPointKey; lng: number }[] }
  /** Refused where the Sun does not rise or set that day, since strength is counted from sunrise. */
  '/Vedic/GetShadBala': { body: VedicBody; data: Shadbala }
  /** Everything about the birth as a text to paste. */
  '/Vedic/ExportForAI': { body: VedicBody; data: string }
}

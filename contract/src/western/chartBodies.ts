import type { BirthMoment } from '../births/moment'
import type { CustomArabicPoint } from '../settings/records'

// What charts are asked for with.

/** What a preset of the chart settings says about a chart. */
export interface ChartPresetBody {
  /** 0 tropical, 1 sidereal. */
  flag: number
  /** The letter of the house system. */
  hsys: string
  use_ayanamsa: boolean
  sid_mode: number
  /** 1 orbs by aspect; by point: 2 by light, 3 by sign. */
  aspect_calc_type: number
  /** Ten orbs by aspect id, for type 1. */
  orbs: number[]
  /** Orbs by point key, for the others. */
  orbs_light: Record<string, number>
  aspect_num: number
  has_ziqi: boolean
  has_syzygy: boolean
  has_addition: boolean
  has_hamburg: boolean
  has_arabic: boolean
}

/** What is asked for with every chart. */
interface CalculationBody extends ChartPresetBody {
  chart_type: number
  transit_date: string
  transit_time: string
  transit_zone: number
  arabic_customs: CustomArabicPoint[]
  node_true: boolean
  lilith_true: boolean
  day_num_per_year: number
  day_num_per_month: number
  fixed_star_orb: number
  fixed_star_planets: string[]
  /** Arabic points that make aspects: the system's by key, the user's by name. */
  points_aspect: string[]
  customs_aspect: string[]
  has_fixed_star: boolean
  fixed_star_aspect_more: boolean
  /** The preset of the chart with two rings, where a kind comes with both and they differ. */
  chart2?: ChartPresetBody & { use_sidereal_for_return_chart?: boolean }
}

/** A birth, and the place from which the present is seen. */
interface ChartBirthBody extends CalculationBody, BirthMoment {
  transit_lat: number
  transit_lng: number
  /** The inner ring of a return's double chart: 1 the birth, 2 the return. */
  return_chart_in: number
  /** Where returns are seen from: 0 the residence, 1 the place of birth. */
  return_address_type: number
}

export interface ChartDataBody extends ChartBirthBody {
  /** 2 to 12 makes that house the first; 0 and 1 turn nothing. */
  to_house_int: number
  /** Makes the house of this point the first; may be empty. */
  to_planet_house: string
  /** Where a turned chart has its midheaven: 0 as far from the ascendant as before, 1 with the tenth cusp. */
  to_house_mc_type: number
  /** Returns among the stars in place of the seasons. */
  use_sidereal_for_return_chart: boolean
}

export interface HarmonicChartBody extends ChartBirthBody {
  harmonic: number
  /** Its longitude is the factor of `harmonicPlanet`. */
  harmonic_planet: string
  /** In years. */
  harmonic_age: number
  /** 0 counts one year more, 1 the age itself. */
  harmonic_age_type: number
}

export interface ClassicalChartBody extends ChartBirthBody {
  is_solar_return: boolean
  /** Always false: signs are released from the birth, not from the lunation before it. */
  is_syzygy: boolean
  /** Returns among the stars in place of the seasons. */
  use_sidereal_for_return_chart?: boolean
  /** For `primaryDirection`. */
  pd_chart_settings?: DirectedChartBody
  /** For `continuousProfection`: 1 the Sun's own way, 2 his mean one, 3 1° in 72 years, 4 1°, 5 1° in 12 years, 6 30°, 7 360°. */
  annual_profection_type?: number
  /** For `circumambulation`: whose way is told, and 1 a degree a year, 2 a degree a day, 3 360 degrees in 365 days. */
  sig_name?: string
  key_type?: number
}

/** How the outer ring of `primaryDirection` is made. The codes are those of `PrimaryDirectionsBody`. */
export interface DirectedChartBody {
  key_type: number
  key_name: string
  house_system: string
  calc_method: number
  /** 1 direct, 2 converse. */
  direction_method_chart: number
  /** A planet's 1 own place or 2 degree of the zodiac is directed, 3 along the equator. */
  in_chart_type: number
  moon_motion_chart: boolean
}

export interface CoChartBody extends CalculationBody {
  /** The outer ring of `compare` comes first, and whose chart a `marks` is. */
  birth_infos: CoChartBirth[]
  /** The middle of two places: 0 the mean of their longitudes, 1 the short way round the globe. */
  mid_lng_type: number
}

export interface CoChartBirth {
  lat: number
  lng: number
  birth_zone: number
  summer: number
  /** yyyy-MM-dd HH:mm or with seconds */
  birth_date_time: string
}

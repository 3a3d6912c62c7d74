import type { ChartDataBody, HarmonicChartBody, ClassicalChartBody, CoChartBody } from './chartBodies'

// Drawing angles run counter-clockwise from the first house cusp, which stands at 0 on the wheel's left.
// Longitudes are degrees of the ecliptic, signs count from 1 for Aries, degree texts read 5°07'.

/** The kinds of charts, by the name that asks for them. */
export type ChartName = BirthChartName | HarmonicChartName | CoChartName | ClassicalChartName

/** Of one birth, asked for with a `ChartDataBody`. */
export type BirthChartName =
  // One ring: `single_chart`.
  | 'natal'
  | 'datetime'
  | 'reLocation'
  | 'firdaria'
  | 'profection'
  // Two rings: `double_chart`.
  | 'transit'
  | 'solarArc'
  // Both.
  | 'secondaryProgression'
  | 'tertiaryProgression'
  | 'solarReturn'
  | 'lunarReturn'
  | 'divisional12'
  | 'divisional13'
  | 'draconic'

/** Asked for with a `HarmonicChartBody`; all come with both charts. */
export type HarmonicChartName = 'harmonic' | 'harmonicPlanet' | 'harmonicAge'

/** Of two births, asked for with a `CoChartBody`. */
export type CoChartName =
  | 'combination'
  | 'mid'
  | 'midSecondaryProgression'
  | 'midTertiaryProgression'
  | 'marks'
  | 'marksSecondaryProgression'
  | 'marksTertiaryProgression'
  | 'compare'
  | 'combinationCompareDatetime'
  | 'midTransit'
  | 'secondaryProgressionCombinationCompare'
  | 'tertiaryProgressionCombinationCompare'

/** The classical techniques of timing, asked for with a `ClassicalChartBody`. */
export type ClassicalChartName =
  // One ring: `single_chart`.
  | 'decennials'
  | 'zodiacalReleasing'
  /** With `ascensional_table`. */
  | 'arabic'
  // Two rings: `double_chart`.
  | 'continuousProfection'
  // Both. The main preset is that of the two rings, `chart2` that of the birth.
  | 'circumambulation'
  /** With the solar return inside, `double_chart` is the return over the birth and `double_chart2` what is directed. */
  | 'primaryDirection'
  // Both, with the main preset for one ring.
  | 'secondaryProgressionSolarReturn'
  | 'minorProgression'

/** 0 none, 1 domicile, 2 detriment, 3 exaltation, 4 fall. */
export type Dignity = 0 | 1 | 2 | 3 | 4
/** 0 neither, 1 applying, 2 separating. */
export type AspectDirection = 0 | 1 | 2

/** A planet, an angle, an arabic point …: whatever stands on a ring. */
export interface ChartPoint {
  /** Its key, or the name that the user gave to a point of their own. */
  name: string
  /** 1 to 3 planets, 6 Uranian points, 7 arabic points, others the rest. */
  planet_type: number
  /** 1: the user's own arabic point. */
  custom: 0 | 1
  other_info: string
  lng: number
  /** The longitude itself. */
  lng_origin: number
  lat: number
  /** Degrees a day; negative while retrograde. */
  speed: number
  constellation: number
  /** Within the sign. */
  degree: number
  degree_str: string
  house: number
  status: Dignity
  right_ascension: number
  declination: number
  aspects: PointAspect[]
  /** In the two rings of directions, for what rises and sets at the place. */
  placidian_speculum?: PlacidianSpeculum
}

/** Degrees of the equator. */
export interface PlacidianSpeculum {
  right_ascension: number
  ascension_difference: number
  oblique_ascension: number
}

/** An aspect as one of its two points sees it. */
export interface PointAspect {
  planet: string
  /** 1 to 10: conjunction, opposition, trine, square, sextile, 30°, 150°, 45°, 135°, 72°. */
  type: number
  direction: AspectDirection
  /** How far from exact, and the same as a text. */
  degree: number
  degree_differ: string
  /** How this point looks at the other: 0 along no side, 1 from the right, where earlier signs are, 2 from the left. */
  overcoming: 0 | 1 | 2
  /** Days since the points came into orb, and days until they leave it, at their present speed. */
  pass_time: number
  left_time: number
}

export interface ChartAspect {
  /** The outer ring's point where there are two rings. */
  planet1: string
  planet2: string
  type: number
  direction: AspectDirection
  degree: number
  degree_differ: string
}

export interface ChartHouse {
  lng: number
  constellation: number
  degree: number
  degree_str: string
  /** The longitude of the first cusp, at drawing angle 0; only house 1 has it. */
  arc?: number
}

export interface FixedStar {
  name: string
  name_ch: string
  alias: string
  lng: number
  constellation: number
  degree_str: string
  house: number
  house_degree_str: string
  aspects: { planet: string; degree_differ: string }[]
  specific: ('better' | 'good' | 'neutral' | 'bad' | 'worse')[]
  related_planets: string[]
  desc: string
}

/** By number, 1 to 12. */
export type Twelve<Value> = Record<number, Value>

export interface SingleChart {
  type: 0
  /** Local, yyyy-MM-dd HH:mm:ss */
  date_time: string
  obliquity: number
  /** 0 in a tropical chart. */
  ayanamsa: number
  /** The Sun stands above the horizon, also where the half over the ascendant is the lower one. */
  is_day: boolean
  /** What the longitudes of a harmonic chart were multiplied by. */
  division?: number
  /** Sun to Pluto first, then the rest. */
  planets: ChartPoint[]
  houses: Twelve<ChartHouse>
  /** Where each sign begins, as drawing angles. */
  constellations: Twelve<number>
  aspects: ChartAspect[]
  /** When they are asked for: all that the server knows, joined by a point or not. */
  fixed_stars?: FixedStar[]
  planet_infos?: { name: string; constellation: number; constellation_info?: { description: string } }[]
  /** Absent where the sun does not rise or set that day. */
  planetary_host?: { sun_rise: string; sun_set: string; host_day: string; host_hour: string }
}

export interface DoubleChart {
  type: 1
  /** The outer ring. */
  planets1: ChartPoint[]
  /** The inner ring, whose houses are the chart's. */
  planets2: ChartPoint[]
  houses: Twelve<ChartHouse>
  constellations: Twelve<number>
  aspects: ChartAspect[]
  date_time1: string
  date_time2: string
  /** How far a directed ring has moved, in degrees; below 0 where it moved back. */
  arc?: number
}

/** Which of them a reply holds depends on the kind of chart. */
export interface ChartDataReply {
  single_chart?: SingleChart
  double_chart?: DoubleChart
  double_chart2?: DoubleChart
  /** Why some of its charts cannot be drawn, while others can. */
  refusals?: Partial<Record<'single_chart' | 'double_chart' | 'double_chart2', { words: string; code: number }>>
  /** None within the polar circles. */
  ascensional_table?: AscensionalEntry[]
}

/** How long a sign takes to rise, in degrees; twelve of them, Aries first. */
export interface AscensionalEntry {
  rising_times: number
}

export interface ChartApi {
  /** With the address parameter `chartName`. */
  '/Astro/ChartData': {
    body: ChartDataBody | HarmonicChartBody | CoChartBody | ClassicalChartBody
    data: ChartDataReply
  }
}

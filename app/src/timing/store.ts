import { checked, fieldStore, merged, stored, whenAsked } from '@/store/fields'

// A number is a position in the option list of the settings page, unless a remark says otherwise.

const movingPoints = [
  'Sun',
  'Moon',
  'Mercury',
  'Venus',
  'Mars',
  'Jupiter',
  'Saturn',
  'Uranus',
  'Neptune',
  'Pluto',
  'NorthNode',
  'Fortune'
]

/** Numbers are the server's ids. */
export const primaryDirectionsSettingsDefault = {
  keyType: 2,
  keyName: 'NAIBOD',
  /** "PS" and "PU" are Placidus by semi-arc and under the pole, "R" Regiomontanus, "C" Campanus. */
  houseSystem: 'PS',
  /** 1 mundane, 2 zodiacal. */
  calcMethod: 2,
  /** 1 direct, 2 converse, 3 both. */
  directionMethod: 3,
  /** Counts for 1 none, 2 promissors, 3 significators, 4 both. */
  zodiacalLatitude: 1,
  bianchini: false,
  /** Aspects are 1 the promissor's, 2 the significator's. */
  zodiacalAspect: 1,
  promissors: movingPoints,
  moonSecMotion: false,
  /** How often the Moon's second motion is worked out. */
  motionIteration: 1,
  hasAntiscia: false,
  hasContraAntiscia: false,
  hasFixedStar: false,
  fixedStarAspectAll: false,
  hasArabicProm: false,
  hasTerm: false,
  significators: ['Mc', 'Asc'],
  hasHouseCusp: false,
  hasArabicSig: false,
  /** Years, from and to. */
  ageRange: [0, 120],
  aspectTypes: [1],
  /** 1 direct, 2 converse. */
  directionMethodChart: 1,
  /** The directed chart goes by 1 planets, 2 ecliptic, 3 equator. */
  pdInChartType: 1,
  moonMotionChart: false
}

export type PrimaryDirectionsSettings = typeof primaryDirectionsSettingsDefault

/** Ages run from one to another. */
const withAgeRange = <Settings extends { ageRange: number[] }>(found: Settings): Settings =>
  found.ageRange.length === 2 ? found : { ...found, ageRange: [0, 120] }

export const usePrimaryDirections = fieldStore('primaryDirections', {
  primaryDirectionsSettings: whenAsked(
    'setPrimaryDirectionsSetting',
    checked(merged(primaryDirectionsSettingsDefault), withAgeRange)
  ),
  /** The inner wheel is the solar return. */
  isSolarReturn: whenAsked('setIsSolarReturn', stored(false)),
  pdFixedStars: whenAsked('setPdFixedStars', stored<string[]>([])),
  /** Built-in points by key, the user's own by id. */
  pdArabicPoints: whenAsked('setPdArabicPoints', stored(['SpiritPoint'])),
  pdArabicPointCustoms: whenAsked('setPdArabicPointCustoms', stored<number[]>([]))
})

export const circumambulationsSettingsDefault = {
  /** 1 a degree a year, 2 a degree a day, 3 360/365 degree a day. */
  keyType: 1,
  ageRange: [0, 120],
  /** Above 0 the whole circle of that number is listed, whatever the ages. */
  circleNum: 0,
  aspectTypes: [1],
  hasTerm: false,
  significators: ['Asc'],
  promissors: movingPoints,
  moonLink: true
}

export type CircumambulationsSettings = typeof circumambulationsSettingsDefault

export const useCircumambulations = fieldStore('circumambulations', {
  circumambulationsSettings: whenAsked(
    'setCircumambulationsSettings',
    checked(merged(circumambulationsSettingsDefault), withAgeRange)
  )
})

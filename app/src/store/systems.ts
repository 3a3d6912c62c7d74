import { defineStore } from 'pinia'
import type { BirthAnalysisCondition } from '@korvani/contract'
import { always, fieldStore, inMemory, merged, stored, useFields, whenAsked } from './fields'

// The options of every other system, and what small pages remember. A number is a position in the option list
// of the system's settings page, unless a remark says otherwise.

export const vedicSettingsDefault = {
  dasaType: 0,
  numType: 0,
  /** The id of an ayanamsa; 255 is the user's own, `ayanT0` degrees. */
  ayanamsa: 1,
  ayanT0: 0,
  nodeTrue: true,
  /** 0 tropical, 1 sidereal. */
  flag: 1,
  planetPosition: 0,
  karakaType: 0,
  chartDisplayType: 0,
  /** The South Indian chart runs anticlockwise; Aquarius keeps its place in it. */
  irregular: false,
  aquType: false,
  language: 0,
  showPlanetDegree: false,
  showPlanetDegreeAllChart: false,
  planetFlagType: 0,
  showMoreChart: false,
  dasaStyleType: 0,
  dasaDayNumberPerYearType: 0,
  dasaStartingPoint: 'Moon',
  kalachakraMethod: 0,
  showLagnas: false,
  showDasaRelation: false,
  /** The method of each divisional chart. */
  divisionOptions: { D2Mode: 0, D3Mode: 0, D4Mode: 0, D5Mode: 0, D8Mode: 0, D9Mode: 0, D11Mode: 0, D30Mode: 0 }
}

export type VedicSettings = typeof vedicSettingsDefault

export const useVedic = defineStore('vedic', () => {
  const fields = useFields({
    vedicSettings: whenAsked('setVedicSetting', (key) => withinLists(merged(vedicSettingsDefault)(key)))
  })
  return {
    ...fields,
    setVedicSetting: (settings: VedicSettings, persist?: boolean) =>
      fields.setVedicSetting(withinLists(settings), persist)
  }
})

/** Records of other versions may lack a division or point past the end of the lists of dasas and methods. */
export const withinLists = (settings: VedicSettings): VedicSettings => ({
  ...settings,
  dasaType: position(settings.dasaType, 3),
  kalachakraMethod: position(settings.kalachakraMethod, 6),
  divisionOptions: { ...vedicSettingsDefault.divisionOptions, ...settings.divisionOptions }
})

function position(value: unknown, last: number) {
  const whole = Math.trunc(Number(value))
  return whole > 0 && whole <= last ? whole : 0
}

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

export const usePrimaryDirections = fieldStore('primaryDirections', {
  primaryDirectionsSettings: whenAsked('setPrimaryDirectionsSetting', merged(primaryDirectionsSettingsDefault)),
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
  circumambulationsSettings: whenAsked('setCircumambulationsSettings', merged(circumambulationsSettingsDefault))
})

const cardSettings = {
  cardType: 0,
  passQuestion: false,
  useDirector: false,
  deckId: 1,
  showRemarkInput: false,
  showPlayMode: false
}

export const useTarot = fieldStore('tarot', {
  tarotSettings: whenAsked('setTarotSetting', stored({ showReverse: true, ...cardSettings }))
})

export const useLenormand = fieldStore('lenormand', {
  lenormandSettings: whenAsked('setLenormandSetting', stored({ showReverse: false, ...cardSettings }))
})

export const useMayan = fieldStore('mayan', {
  mayanSettings: whenAsked('setMayanSetting', stored({ showKinNum: true, showPlus: true, showWallSpell: true }))
})

export const useLifeNumber = fieldStore('lifeNumber', {
  lifeNumberSettings: whenAsked('setLifeNumberSettings', stored({ talentNumberType: 0 }))
})

export const useHumanDesign = fieldStore('humanDesign', {
  /** `flag` is 0 tropical, 1 sidereal; `ayanamsa` an id. */
  humanDesignSettings: whenAsked('setHumanDesignSettings', stored({ flag: 0, ayanamsa: 1, nodeTrue: true, guaType: 0 }))
})

/** Planets are shown as 0 text, 1 icons. */
export const useCalendar = fieldStore('calendar', {
  calendarSettings: whenAsked('setCalendarSettings', stored({ style: 1 }))
})

/** The query of the research library. `category` holds a position on each level of the tree of categories. */
export const useBirthAnalysisSettings = fieldStore('birthAnalysisSettings', {
  birthAnalysisSettings: whenAsked(
    'setBirthAnalysisSettings',
    stored({
      birthPageCalc: { calcType: 0, houseType: 0 },
      category: [0, 0, 0],
      conditions: [] as BirthAnalysisCondition[]
    })
  )
})

/** The taps on the wooden fish, counted for one day. */
export const useMuyu = fieldStore('muyu', {
  muyuNumDate: always('setMuyuNumDate', stored('')),
  muyuNum: always('setMuyuNum', stored(0)),
  muyuWordType: always('setMuyuWordType', stored(0))
})

/** The address of this phone for messages from the server. */
export const usePush = fieldStore('push', { clientId: always('setClientId', stored('')) })

export const useTrolley = fieldStore('trolley', { trolleyNum: inMemory('updatePayablity', 0) })

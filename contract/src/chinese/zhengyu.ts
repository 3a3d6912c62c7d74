import type {
  ChineseBirthBody,
  ChineseTimeBody,
  ChineseTransitBody,
  LunarDate,
  Sizhu,
  SolarTerm,
  StemBranch
} from './shared'

// Signs and houses count 1-12, signs from Aries; longitudes and degrees of one chart are measured on one circle, which
// need not be the ecliptic.

/** How charts of the governors are calculated: positions in the option lists of their settings, or ids where those differ. */
export interface ZhengyuWayBody {
  calc_type: number
  xingxiu_fixed_star_type: number
  rise_set_type: number
  ming_type: number
  ming_zhi: number
  shen_type: number
  day_night_type: number
  child_limit_type: number
  node_true: boolean
  lilith_true: boolean
  node_type: number
  has_arabic: boolean
}

export interface ZhengyuBody extends ChineseBirthBody, ChineseTransitBody, ChineseTimeBody, ZhengyuWayBody {
  ziqi_type: number
  big_limit_calc_type: number
  small_limit_calc_type: number
  month_limit_calc_type: number
  /** The letter of a house system, for the palaces of unequal arcs. */
  hsys: string
  /** -1 for none. */
  ayanamsa: number
}

export interface ZhengyuPlanet {
  name: string
  /** Where it is drawn. */
  lng: number
  /** What is told. */
  lng_origin: number
  /** 0 ecliptic, 1 equator, 2 ecliptic as seen from the pole. */
  lng_type: 0 | 1 | 2
  sign: number
  house_degree: number
  /** The position in the list of mansions. */
  xingxiu: number
  xingxiu_degree: number
  /** 0 nothing to tell, 1 逆, 2 蚀, 3 留, 4 伏, 5 迟, 6 速. */
  speed_status: number
  /** For the small label. */
  degree: number
  /** -1 for none. */
  shishen: number
}

export interface ZhengyuMansion {
  name: string
  /** One character. */
  planet_name: string
  animal_name: string
  /** Where it begins. */
  lng: number
  sign: number
  degree: number
}

export interface ZhengyuHouse {
  lng: number
  arc: number
  sign: number
  zhi: number
  /** Its growth stage comes last. */
  shensha_list: string[]
  /** The branch stands among the pillars. */
  shi: boolean
  /** A pillar leaves it out. */
  xu: boolean
}

/** A place on the circle, by palace and by mansion. */
export interface ZhengyuPlace {
  zhi: number
  house_degree: number
  xingxiu: number
  xingxiu_degree: number
}

export interface ZhengyuMarker {
  lng: number
  sign: number
  degree: number
  xingxiu: number
  xingxiu_degree: number
}

export interface ZhengyuLife extends ZhengyuMarker {
  /** What harms, opposes, favours and serves the ruler of the mansion, and that of the sign. */
  xing_xiu_chou: string[]
  sign_chou: string[]
}

export interface ZhengyuYear {
  /** How much of the wheel it takes. */
  degree: number
  year: number
  age: number
  /** The palace of the big limit that it ends in. */
  big_limit: number
  year_gan_zhi: number
  small_limit_zhi: number
  /** In the years of childhood. */
  child_limit_zhi?: number
  fly_limit_zhi: number[]
}

/** What a life has reached at the moment. Without a degree it is older than the limits count. */
export interface ZhengyuLimit {
  /** Clockwise from where the limits begin. */
  degree?: number
  /** The age less one. */
  index: number
  small_limit_zhi: number
  month_limit_zhi: number
  child_limit_zhi?: number
  fly_limit_zhi: number[]
  degree_obj?: ZhengyuPlace
  /** Where the year began, and where it will end. */
  degree_start_obj?: ZhengyuPlace
  degree_end_obj?: ZhengyuPlace
}

export interface ZhengyuPillars {
  sex: number
  lunar_date_next: LunarDate
  sizhu: Sizhu<StemBranch & { ganzhi: number }>
}

/** A star by office, and the planet that bears it. */
export interface ZhengyuStar {
  name: string
  /** One character. */
  planet_name: string
  /** Higher ones come first. */
  top: number
}

/** What every chart of the governors has. */
export interface ZhengyuChart {
  xingxiu_list: ZhengyuMansion[]
  ming_shen: { ming_zhu?: ZhengyuLife; shen_zhu?: ZhengyuMarker }
  bazi_data: ZhengyuPillars & {
    /** By the clock of the birth. */
    bazi_date: { previous_jie: SolarTerm; zhongqi: SolarTerm; next_jie: SolarTerm }
  }
  /** What speaks for the chart and what against it; each a name, a colon and a reading. */
  ge_ju_list: [string[], string[]]
  /** In the kind of time that the birth is reckoned in. */
  delta_time: string
  /** Born by day. */
  day_night: boolean
  /** yyyy-MM-dd HH:mm:ss; null where nothing rises or sets. */
  rise_set: Record<'sun_rise' | 'sun_set' | 'moon_rise' | 'moon_set', string | null>
}

export interface ZhengyuReply extends ZhengyuChart {
  /** 2 is the birth, 1 the moment that it is looked at in, or the second person. */
  planets2: ZhengyuPlanet[]
  planets1: ZhengyuPlanet[]
  houses2: Record<number, ZhengyuHouse>
  houses1: Record<number, Pick<ZhengyuHouse, 'shensha_list'>>
  houses_arc: Record<number, { lng: number }>
  /** It is day at the moment, or the second person was born by day. */
  day_night_transit: boolean
  yaos2: ZhengyuStar[]
  yaos1: ZhengyuStar[]
  year_limit_list: ZhengyuYear[]
  transit_limit: ZhengyuLimit
  child_limit: { has: boolean; year: number; month: number; day: number; date: string }
  transit_data: ZhengyuPillars
  delta_time_transit: string
  /** As the clock told it. */
  date_time2: string
}

/** Two people: the first has the place of the birth, the second that of the moment beside it. */
export interface ZhengyuCompareBody extends ChineseTimeBody, ZhengyuWayBody {
  users: [ChineseBirthBody, ChineseBirthBody]
}

export interface ZhengyuApi {
  '/Zhengyu/GetTransit': { body: ZhengyuBody; data: ZhengyuReply }
  /** The limits are those that the first has reached by now. */
  '/Zhengyu/GetCompare': { body: ZhengyuCompareBody; data: ZhengyuReply }
}

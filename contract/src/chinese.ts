import type { CetianApi } from './cetian'
import type { MansionApi } from './mansions'
import type { ZipingApi } from './ziping'
import type { ZwdsApi } from './ziwei'

// Numbers stand for names: stems 0-9 from 甲, branches 0-11 from 子, pillars 0-59 from 甲子, ten gods 0-9 比劫食伤才财杀官枭印,
// growth stages 0-11 from 长生, solar terms 0-23 from 立春, void pairs 0-5 from 戌亥, elements 0-4 金木水火土.

// --- What all systems share ---

/** Of whom a chart is, and when and where they were born. */
export interface ChineseBirthBody {
  lat: number
  lng: number
  /** yyyy-MM-dd */
  date: string
  /** HH:mm or HH:mm:ss */
  time: string
  summer: number
  /** Zones are hours west of UTC: China is -8. */
  birth_zone: number
  /** 1 male, 2 female. */
  sex: number
}

/** The moment that a chart is looked at in. */
export interface ChineseTransitBody {
  transit_date: string
  transit_time: string
  transit_zone: number
  transit_lat: number
  transit_lng: number
}

/** How the time of birth is reckoned. */
export interface ChineseTimeBody {
  /** From 23:00 on the day is the next one. */
  next_day_zi_shi: boolean
  /** Solar terms 0 where the Sun truly is, 1 in equal steps from the winter solstice. */
  jieqi_type: number
  /** True solar time. */
  is_delta: boolean
  /** Mean solar time. Without either the clock counts, less its summer hour. */
  is_mean: boolean
}

/** How the two palaces of life and body are found: by 0 the lunar month, 1 the solar terms, 2 the middle terms, 3 a branch. */
export interface ChinesePalaceBody {
  ming_type: number
  ming_zhi: number
  shen_type: number
  shen_zhi: number
}

export interface SolarDate {
  year: number
  month: number
  day: number
  hour: number
  minute: number
}

export interface LunarDate {
  is_leap: boolean
  /** 1 to 12; a leap month has the number of the one before it. */
  conventional_month: number
  day: number
}

/** A stem with a branch. */
export interface StemBranch {
  gan: number
  zhi: number
}

/** With the ten gods that they are for the day's stem. */
export interface GodPillar extends StemBranch {
  shishen_gan: number
  /** Of the branch's main hidden stem. */
  shishen_zhi: number
}

/** Of the year, the month, the day and the hour. */
export type Sizhu<Pillar> = Record<'year_zhu' | 'month_zhu' | 'day_zhu' | 'hour_zhu', Pillar>

export interface SolarDay {
  year: number
  month: number
  day: number
}

// --- 八字 ---

/** A pillar with all that is told about it. */
export interface BaziPillar extends GodPillar {
  ganzhi: number
  /** The main one first. */
  cang_gan_list: { canggan: number; shishen: number }[]
  /** The growth stage of the day's stem here. */
  xingyun: number
  /** That of the pillar's own stem. */
  zizuo: number
  kongwang: number
  shen_sha_list: string[]
}

/** What periods are asked for with too. */
export interface BaziBaseBody extends ChineseBirthBody, ChineseTransitBody, ChineseTimeBody {
  /** 0 all spirits, 1 those of the first grade. */
  shensha_level: number
  canggan_type: number
}

export interface BaziBody extends BaziBaseBody, ChinesePalaceBody {
  show_info: boolean
}

export interface BaziLiuNianBody extends BaziBaseBody {
  day_gan: number
  /** Both are included. */
  year_start: number
  year_end: number
}

export interface BaziLiuYueBody extends BaziBaseBody {
  day_gan: number
  year: number
}

export interface BaziPeriod {
  year: number
  zhu: BaziPillar
}

export interface BaziReply {
  sex: number
  /** In the kind of time that the pillars are reckoned in. */
  solar_date: SolarDate
  lunar_date_next: LunarDate
  sizhu: Sizhu<BaziPillar>
  /** Stems that command the month: on this day, in the branch, and those of them that show among the pillars. */
  yueling: { siling: number; siquan: number; siming: number[] }
  sanhuan: { tai_zhu: BaziPillar; ming_zhu: BaziPillar; shen_zhu: BaziPillar }
  /** The first begins on `qiyun_date`. */
  dayun_list: BaziPeriod[]
  /** The years before. */
  xiaoyun: BaziPeriod
  qiyun_date: SolarDay
  info?: {
    tip: string
    day_zhu_desc: { name: string; desc: string }
    /** The gods around the day. What one is is told where it first stands. */
    shishens: { position_str: string; name: string; shishen_desc: string; desc: string }[]
  }
  ge_ju: { name: string; desc: string; day_yuan: { desc: string }; wuxing_xi: number[]; wuxing_ji: number[] }
  wuxing_scores: {
    scores: number[]
    /** 0: the day's stem is strong. */
    qiangruo: number
    wuxing_xi: number[]
    wuxing_ji: number[]
  }
  yuantiangang: { name: string; poem: string }
}

export interface BaziYear extends BaziPeriod {
  /** The pillar of the minor period. */
  xiaoyun: number
}

export interface BaziMonth {
  /** The solar term that opens it. */
  jieqi_date: { jieqi: number; month: number; day: number }
  zhu: BaziPillar
}

export interface BaziApi {
  '/Bazi/GetBazi': { body: BaziBody; data: BaziReply }
  '/Bazi/GetLiuNian': { body: BaziLiuNianBody; data: BaziYear[] }
  /** Twelve, from 立春 on. */
  '/Bazi/GetLiuYue': { body: BaziLiuYueBody; data: BaziMonth[] }
}

// --- 七政四余 ---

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

export interface ZhengyuTerm {
  jieqi: number
  month: number
  day: number
  hour: number
  minute: number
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
    bazi_date: { previous_jie: ZhengyuTerm; zhongqi: ZhengyuTerm; next_jie: ZhengyuTerm }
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

// --- 天星择日 ---

/** The sky of a moment over a place, which stand in the fields of the birth. */
export interface ZeriBody extends ChineseBirthBody, ChineseTimeBody, ZhengyuWayBody {
  zeri_settings: {
    /** Life is counted 0 to sunrise, 1 to sunset. */
    ming_sign_type: number
    /** Moving points stand 0 where one sees them, 1 in their house. */
    earth_chart_type: number
    /** The letter of a house system. */
    earth_house_type: string
    /** Bearings count from 0 true, 1 magnetic north. */
    zi_direction: number
    /** How far east of true north the needle points. */
    zi_direction_degree: number
  }
}

/** Its place on the wheel and its palace tell where it stands around the place, its mansion where among the stars. */
export interface ZeriPlanet extends ZhengyuPlanet {
  /** Its bearing, clockwise from north, and its height above the horizon. */
  azalt: [bearing: number, height: number]
}

export interface ZeriReply extends ZhengyuChart {
  /** Where the points stand among the stars. */
  planets: ZhengyuPlanet[]
  /** The same seen from the place. */
  planets_out: ZeriPlanet[]
  houses: Record<number, ZhengyuHouse>
  yaos: ZhengyuStar[]
  /** yyyy-MM-dd HH:mm */
  date_time: string
  /** Degrees that the Sun's bearing changes by in a minute. */
  sun_speed: number
}

export interface ZeriApi {
  '/Zeri/Natal': { body: ZeriBody; data: ZeriReply }
}

// --- Every system has its section above, and its paths here ---

export type ChineseApi = BaziApi & MansionApi & ZhengyuApi & ZwdsApi & ZipingApi & CetianApi & ZeriApi

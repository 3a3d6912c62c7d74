import type {
  ChineseBirthBody,
  ChineseTimeBody,
  ChineseTransitBody,
  FlowMonth,
  FlowYear,
  GodPillar,
  LunarDate,
  Sizhu,
  SolarDate,
  SolarDay,
  StemBranch
} from './shared'

// 紫微斗数. Numbers stand for names as in the other Chinese charts.

/** A period that a chart is overlaid with. The server finds stem and branch by itself. */
export interface ZwdsLiuInput {
  /** First year of a decade, year, month 1-12, day 1-30, or hour 1-12 from 子. */
  number: number
  gan?: number
  zhi?: number
  /** Position among the decades. */
  index?: number
  is_leap_month?: boolean
}

export interface ZwdsBody extends ChineseBirthBody, ChineseTransitBody, ChineseTimeBody {
  /** The life palace is that of 0 birth, 1 the body, 2 福德. */
  chart_type: number
  miao_wang_type: number
  si_hua_type: number
  /** A doubled month stands for 0 the plain one, 1 the leap one. */
  liu_month_leap_type: number
  /** The variant that each stem has where the transformations are the user's own. */
  si_hua_setting: Record<'jia' | 'yi' | 'bing' | 'ding' | 'wu' | 'ji' | 'geng' | 'xin' | 'ren' | 'gui', number>
  changsheng_setting: { yinyang: number; tu_gong: number }
  ming_zhu_type: number
  tian_ma_type: number
  tian_kong_type: number
  shi_shang_type: number
  kong_type: number
  kui_yue_type: number
  liu_si_hua_type: number
  leap_type: number
  /** -1 the years before the first decade, 0 the birth chart alone, then decade, year, month, day, hour. */
  liu_type: number
  da_xian: ZwdsLiuInput | null
  year: ZwdsLiuInput | null
  month: ZwdsLiuInput | null
  day: ZwdsLiuInput | null
  hour: ZwdsLiuInput | null
  month_type: number
  year_type: number
  calc_dayun: boolean
}

/** Each name stands in one palace. */
export type ZwdsCycle = Record<string, { zhi: number }>

export interface ZwdsHouse extends StemBranch {
  /** The lowest nominal age at which the flowing year stands here; it comes back every twelve years. */
  year_age: number
  /** The same of the small limit. */
  xiao_xian_age: number
  /** The first age of the decade that stands here. */
  da_xian_age: number
  geju_list: string[]
}

export interface ZwdsStar {
  name: string
  zhi: number
  /** 0 one of the fourteen, 1 helps, 2 harms, 4 of love and feeling, 5 any other. */
  type: number
  /** Some stem transforms it. */
  sihua: boolean
  /** How bright it is there; may be empty. */
  status: string
}

export interface ZwdsDecade extends StemBranch {
  /** Its first year. */
  year: number
  /** Nominal ages. */
  start: number
  end: number
}

export interface ZwdsYear extends FlowYear {
  age: number
}

/** What a period lays over the chart. */
export interface ZwdsLevel {
  /** The branch of its life palace, then of the eleven others. */
  houses: number[]
  /** Its own stars by their short names, each with its branch. */
  hua_gan: Record<string, number>
  /** The stars that it transforms into 禄 权 科 忌. */
  si_hua: string[]
}

export interface ZwdsReply {
  /** Born in a yang year. */
  odd: boolean
  /** The period that is looked at; empty for the birth chart. */
  liu_date_time: string
  bazi_data: {
    sex: number
    solar_date: SolarDate
    lunar_date_next: LunarDate
    sizhu: Sizhu<GodPillar>
    qiyun_date: SolarDay
    dayun_list: { year: number; zhu: GodPillar }[]
    /** The Chinese year of birth. */
    bazi_date: { year: number }
  }
  natal_info: {
    /** From the life palace on. */
    houses: ZwdsHouse[]
    ming_gong: number
    shen_gong: number
    /** Where the first month of a 子 year stands. */
    zi_dou: number
    ming_zhu: string
    shen_zhu: string
    /** 2 water, 3 wood, 4 metal, 5 earth, 6 fire. */
    wu_xing_ju: number
    year_gan: number
    year_zhi: number
    si_hua: string[]
    star_all: ZwdsStar[]
    bo_shi_list: ZwdsCycle
    chang_sheng: ZwdsCycle
    da_xian_list: ZwdsDecade[]
  }
  /** By stem. */
  si_hua_table: Record<number, string[]>
  /** Both of the year that is looked at. */
  sui_list: ZwdsCycle
  jiang_list: ZwdsCycle
  /** Those of the decade, or the years before the first. */
  liu_year_list: ZwdsYear[]
  /** Twelve, once a year is chosen. */
  liu_month_list?: FlowMonth[]
  da_xian_info?: ZwdsLevel
  xiao_xian_info?: ZwdsLevel
  year_info?: ZwdsLevel & { zhi: number }
  month_info?: ZwdsLevel
  day_info?: ZwdsLevel
  hour_info?: ZwdsLevel
}

export interface ZwdsApi {
  '/Zwds/Natal': { body: ZwdsBody; data: ZwdsReply }
}

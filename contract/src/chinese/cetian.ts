import type { CetianSearchQuery } from '../settings/records'
import type {
  ChineseBirthBody,
  ChineseTimeBody,
  FlowMonth,
  FlowYear,
  GodPillar,
  LunarDate,
  Sizhu,
  SolarDate,
  SolarDay,
  StemBranch
} from './shared'

// 策天飞星. Numbers stand for names as in all Chinese charts.

/** A chosen period. The server tells stem and branch itself, for the birth that it is asked about. */
export interface CetianPeriod extends Partial<StemBranch> {
  number: number
}

export interface CetianBody extends ChineseBirthBody, ChineseTimeBody {
  /** Of the palaces: 0 the tropical zodiac, 3 that of the school of 郑. */
  calc_type: number
  rise_set_type: number
  day_night_type: number
  node_true: boolean
  lilith_true: boolean
  /** 6 by folk rule, 7 where the Sun rises, 8 at 卯. */
  ming_type: number
  /** 0 the Moon, 3 by the day of the month. */
  shen_type: number
  /** -1 childhood, 0 nothing, then ten years, a year, a month, a day, an hour. */
  liu_type: number
  /** Counts from 0. */
  da_xian_input?: CetianPeriod
  /** The year itself. */
  liu_year_input?: CetianPeriod
  /** The place among the months of the year, a leap month included, from 1. */
  liu_month_input?: CetianPeriod
  liu_day_input?: CetianPeriod
  /** A branch. */
  liu_hour_input?: CetianPeriod
  liu_month_leap_type: number
  miao_wang_type: number
  star_calc_type: number
  liu_more_control: boolean
  liu_xing_yao_type: number
  liu_xing_zhangyimaoren_type: number
  liu_taizuo_type: number
  qi_xian_age_type: number
  taisui_type: number
  show_xiaoku: boolean
  leap_type: number
  da_xian_type: number
  tianzhang_type: number
  xingyao_type: number
  taizuo_type: number
  luowang_type: number
  year_type: number
  liu_ku_type: number
}

export interface CetianStar {
  name: string
  /** 1 庙, 2 乐, 3 旺, 5 利, 6 陷. */
  miaowang: number
  /** 1 in its place, 2 out of it. */
  deshi: number
}

interface CetianRing {
  zhi: number
  /** The name that the year's branch gives this one. */
  taisui: string
  stars: CetianStar[]
  shenshas: { name: string }[]
}

export interface CetianPalace extends CetianRing {
  gan: number
  name: string
  /** Negative while retrograde. */
  planets: { name: string; speed: number }[]
  /** Which of the limits of ten years it holds, from 1. */
  limit: number
  /** The year of childhood that stands here, 0 for none. */
  child_age: number
  /** The branch stands among the pillars. */
  shi: boolean
  /** A pillar leaves it out. */
  xu: boolean
  changsheng: string
}

export interface CetianReply {
  odd: boolean
  sex: number
  qiyun_age: number
  /** From the palace of life on. */
  houses: CetianPalace[]
  ming_shen: Record<'ming_zhu' | 'shen_zhu', { sign: number }>
  /** The chart of the chosen period, with its palace of life. */
  liu_info?: { zhi: number; houses: CetianRing[] }
  bazi_data: {
    solar_date: SolarDate
    lunar_date_next: LunarDate
    sizhu: Sizhu<GodPillar & { kongwang: number }>
    qiyun_date: SolarDay
    dayun_list: { year: number; zhu: GodPillar }[]
  }
  da_xian_list: ({ year: number; start: number; end: number } & StemBranch)[]
  liu_year_list: FlowYear[]
  /** A leap month is one more. */
  liu_month_list: FlowMonth[]
  liu_date_time: string
}

export interface CetianText {
  title: string
  content: string
}

/** A palace as the chart has it, with what its explanation depends on. */
export interface CetianItemsBody extends CetianPalace {
  birth_zhi: number
  liu_type: number
  /** The branch of the chosen year. */
  liu_zhi?: number
  show_shensha: boolean
  is_shen: boolean
  /** Stars in the palaces of life and body, with commas between. */
  star_ming: string
  star_shen: string
}

export interface CetianApi {
  '/Cetian/Natal': { body: CetianBody; data: CetianReply }
  '/Cetian/GetItems': { body: CetianItemsBody; data: { name: string; color?: string; list: CetianText[] }[] }
  '/Cetian/Search': { body: CetianSearchQuery; data: CetianText[] }
}

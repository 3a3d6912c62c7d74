import type {
  ChineseBirthBody,
  ChinesePalaceBody,
  ChineseTimeBody,
  ChineseTransitBody,
  FlowMonth,
  FlowYear,
  GodPillar,
  LunarDate,
  Sizhu,
  SolarDate,
  StemBranch
} from './shared'

// 子平星宫. Numbers stand for names as in all Chinese charts.

export interface ZipingBody extends ChineseBirthBody, ChineseTransitBody, ChineseTimeBody, ChinesePalaceBody {
  /** 0 all spirits, 1 those of the first grade. */
  shensha_level: number
  /** In a year with a leap month its number stands for 0 the plain month, 1 the leap one. */
  liu_month_leap_type: number
  /** -1 for the years before the first decade. */
  daxian_index: number
  year_index: number
  /** -1 the years before the first decade, 0 nothing, then decade, year, month, day, hour. */
  liu_type: number
  /** Of the chosen decade, year or month. The server tells it itself, for the birth that it is asked about. */
  house_input: StemBranch | null
  /** Spirits by the four pillars when both are true, else by the branches of the palaces. */
  limit_zuo: boolean
  limit_dui: boolean
  /** From the months on. */
  year?: number
  month?: number
  day?: number
  hour?: number
}

export interface ZipingPalace extends StemBranch {
  /** 1 to 12 from 命宫. */
  num: number
  ganzhi: number
  shenshas_natal: { name: string }[]
  shenshas_liu?: { name: string }[]
}

export interface ZipingReply {
  /** Born in a yang year. */
  odd: boolean
  sex: number
  solar_date: SolarDate
  lunar_date_next: LunarDate
  sizhu: Sizhu<GodPillar>
  houses: ZipingPalace[]
  /** The pillar of the chosen period. */
  house_input?: GodPillar
  liu_date_time: string
  /** Ages in full years. */
  daxian_list: ({ start: number; end: number } & StemBranch)[]
  liu_year_list: FlowYear[]
  /** One for each number. */
  liu_month_list: FlowMonth[]
}

export interface ZipingApi {
  '/Ziping/GetZiping': { body: ZipingBody; data: ZipingReply }
}

import type { BirthMoment } from '../births/moment'

// Numbers stand for names: stems 0-9 from 甲, branches 0-11 from 子, pillars 0-59 from 甲子, ten gods 0-9 比劫食伤才财杀官枭印,
// growth stages 0-11 from 长生, solar terms 0-23 from 立春, void pairs 0-5 from 戌亥, elements 0-4 金木水火土.

/** Of whom a chart is, and when and where they were born. */
export interface ChineseBirthBody extends BirthMoment {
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

/** When one begins. */
export interface SolarTerm extends SolarDate {
  jieqi: number
}

export interface LunarDate {
  /** The one in which its first month began. The year of the pillars begins with 立春, before that or after. */
  year: number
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

/** A year that a palace chart can be looked at in. */
export interface FlowYear extends StemBranch {
  year: number
}

/** A month of such a year. */
export interface FlowMonth extends StemBranch {
  /** 1 to 12 */
  month: number
  /** It stands for the leap month of that number. */
  is_leap: boolean
  /** The year has this month twice. */
  has_leap: boolean
  day_num: number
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

import type { ChineseBirthBody, ChineseTimeBody, LunarDate } from './shared'

/** How mansions are found. */
export interface MansionWayBody extends Omit<ChineseTimeBody, 'jieqi_type'> {
  /** What a day of 牛, which the 27 lack, counts as: 1 女, 2 斗. */
  niu_type: number
  check_new_moon: boolean
  /** From 0 the lunar date, 1 the same with months from the true new moon, 2 the Moon's longitude, 3 that among the stars. */
  calc_type: number
  /** A position in the app's list of ayanamsas. */
  ayanamsa: number
  /** The weekday begins with sunrise, not with the hour of 子. */
  use_sun_rise: boolean
}

export interface MansionPerson extends ChineseBirthBody {
  name: string
}

export interface Mansion {
  /** One character. */
  name: string
  /** What its text is asked for with. */
  name2: string
  desc: { brief: string; detail: string }
}

export interface MansionReply {
  xingxiu: Mansion
  /** That on duty on the day of birth, one of 28. */
  xingxiu_daily: Mansion
  bazi_date: LunarDate
  /** The new moon has moved the lunar day. */
  new_moon: boolean
  /** The planet of the weekday, 0 the Sun. */
  xingyao: number
}

/** What the other one is for a person. */
export interface MansionRelation {
  name: string
  /** 0 none, 1 near, 2 middle, 3 far. */
  distance: number
  /** 0 the same mansion, 1 before, 2 behind. */
  position: number
  desc: string
}

export interface MansionSide {
  xingxiu: Pick<Mansion, 'name'>
  xingxiu_daily: Pick<Mansion, 'name'>
  relation: MansionRelation
  relation_daily: MansionRelation
  /** Where these two lead with the years. */
  relation_adjust: Omit<MansionRelation, 'position'>
  relation_daily_adjust: Omit<MansionRelation, 'position'>
  /** Of both people, and of this one's Moon. */
  speed_info: { change_type: string; moon_speed_type: string }
  relation_yao: { name: string; desc: string }
  xingyao: number
}

export interface MansionApi {
  '/Xingxiu/Natal': { body: MansionPerson & MansionWayBody; data: MansionReply }
  '/Xingxiu/Co': {
    body: MansionWayBody & { users: MansionPerson[] }
    data: { list: MansionSide[]; change_desc: string }
  }
  '/Xingxiu/Info': {
    /** 0 the mansion of a birth, 1 that on duty. */
    body: { type: number; xingxiu_name: string; gender: number }
    data: { list: { title: string; list: { sub_title: string; content: string }[] }[] }
  }
  /** The Moon's tropical longitude. */
  '/Astro/MoonLng': { body: MansionPerson; data: { lng: number } }
}

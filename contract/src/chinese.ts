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

// --- Every system has its section above, and its paths here ---

export type ChineseApi = BaziApi

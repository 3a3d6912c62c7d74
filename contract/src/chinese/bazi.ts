import type {
  ChineseBirthBody,
  ChinesePalaceBody,
  ChineseTimeBody,
  ChineseTransitBody,
  GodPillar,
  LunarDate,
  Sizhu,
  SolarDate,
  SolarDay
} from './shared'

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

import type { DivinationMoment, DivinationTimeBody } from './shared'

// 大六壬. Stems above 9 say that a branch has none.

export interface LiurenBody extends DivinationTimeBody {
  /** 1 the hour of the clock, 2 the one in `hour_zhi`. */
  type: number
  hour_zhi: number
  /** The month's general; -1 for that of the Sun. */
  yue_jiang: number
  /** 0 the noble one of the day from 卯 to 申, 1 always that of the day, 2 that of the night. */
  gui_ren_type: number
}

export interface LiurenReply {
  bazi_data: DivinationMoment
  yue_jiang: number
  /** The asker's year of birth and the year that they have walked to, if their birth was told. */
  birth?: { year_ganzhi: number; transit_ganzhi: number }
  kongwang: string
  /** The three transmissions. */
  san_chuan: { title: string; qin: string; gan: number; zhi: number; tian_jiang: string }[]
  /** The four lessons, first to last. */
  sike: { tian_jiang: string; shang_str: string; xia_str: string }[]
  ge_ju_name: string
  /** 1 to 12 */
  ju: number
  /** The branches by cell, and the stems over them. */
  di_pan: number[]
  tian_pan: number[]
  dun_gan_tians: number[]
  dun_gan_dis: number[]
  /** By heaven branch. */
  tian_jiangs: string[]
  /** A paragraph a line: the answer in a few words, what more it says, how it begins and ends, where its name comes from. */
  ke_desc: string
}

export interface LiurenApi {
  '/ChineseDivination/GetLiuren': { body: LiurenBody; data: LiurenReply }
}

import type { DivinationTimeBody } from './shared'

export interface TaiyiBody extends DivinationTimeBody {
  /** 0 counts from the moment, 1 takes `number` and `dun_type` as they are. */
  type: number
  number: number
  /** 0 阳遁, 1 阴遁 */
  dun_type: number
  /** What is counted: 0 years, 1 months, 2 days, 3 double hours, 4 minutes. */
  calc_type: number
  /** From which epoch: that of 0 太乙统宗, 1 太乙金镜, 2 太乙淘金歌, 3 太乙局. */
  accum_type: number
}

/** A count, with what is said of it. */
export interface TaiyiCount {
  num: number
  desc: string
}

export interface TaiyiHouse {
  /** The number of its palace in Chinese, where it is one. */
  place: string
  /** One of the sixteen gods; the centre has none. */
  god: string
  /** Without its 门; empty between the palaces. */
  door: string
  /** 子 */
  name: string
  /** 太乙, 文昌, 始击, 定目, 计神, 合神, 太岁, and of the three sides the generals 主大 and 主参, 客大 and 客参, 定大 and 定参. */
  stars: string[]
}

export interface TaiyiReply {
  accum_num: number
  /** 0 阳遁, 1 阴遁 */
  dun_type: number
  /** 1 to 72 */
  ju_num: number
  /** 0 人, 1 天, 2 地 */
  li: number
  /** Without its 门. */
  zhi_shi_door: string
  /** 主算, 客算, 定算 */
  zhu_num: TaiyiCount
  ke_num: TaiyiCount
  ding_num: TaiyiCount
  /** Sixteen from 子 clockwise, then the centre. */
  houses: TaiyiHouse[]
}

export interface TaiyiApi {
  '/ChineseDivination/GetTaiyi': { body: TaiyiBody; data: TaiyiReply }
}

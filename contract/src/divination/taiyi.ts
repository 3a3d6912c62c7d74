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

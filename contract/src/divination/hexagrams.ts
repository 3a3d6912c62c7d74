import type { DivinationMoment, DivinationTimeBody } from './shared'

// Lines of a hexagram always come from the bottom.

export interface HexagramLine {
  /** The classic's own text: 初九：潜龙勿用。 */
  title: string
  /** What the line says today. */
  reading: string
}

/** What a hexagram says. */
export interface HexagramText {
  /** Without 卦: 屯 */
  gua_name: string
  /** 水雷屯 */
  gua_alias: string
  /** The judgment of the classic. */
  gua_detail: string
  yao_detail: HexagramLine[]
  /** In today's words: a line to sum it up, the picture of the two trigrams, what it says to any question, and three more. */
  today: Record<'brief' | 'picture' | 'reading' | 'love' | 'work' | 'money', string>
}

/** 用九 or 用六, which only the first two hexagrams have. It belongs to the one that was cast, not to those derived from it. */
export interface ExtraLine {
  yao_yong?: { title: string }
}

/** One of the 64 by its number, however it was chosen; nothing else has a meaning here. */
export interface GuaBody extends Partial<DivinationTimeBody> {
  /** 0 by chance, 1 chosen. */
  type: number
  /** 1 to 64 */
  num: number
  str: string
}

export interface GuaReply extends HexagramText, ExtraLine {
  num: number
  /** Six digits, 1 for yang. */
  gua_num: string
}

/** How six lines come about from a moment or a number. */
interface CastBody extends DivinationTimeBody {
  /** For a moment: 1 by the solar date, 2 by the lunar one. */
  date_type: number
  /** For a number: 1 it is one, 2 its two digits are two. */
  number_type: number
  /** The moving line counts the hour in. */
  number_dong_yao: boolean
  number: number
}

/** How the lines of 六爻 come about. */
export const liuyaoWays = { chance: 1, byHand: 2, moment: 3, coins: 4, number: 5 } as const
export const meihuaWays = { chance: 1, byHand: 2, moment: 3, number: 4 } as const

/** 六爻. `yaos` counts where the lines were cast, not where they follow from a moment or a number. */
export interface LiuyaoBody extends CastBody {
  /** One of `liuyaoWays`. */
  type: number
  /** Six lines: 6 old yin, 7 young yang, 8 young yin, 9 old yang. The old ones move. */
  yaos: number[]
}

/** 梅花. The same holds for `yaos` and `dongyao`. */
export interface MeihuaBody extends CastBody {
  /** One of `meihuaWays`. */
  type: number
  /** Six lines: 0 yin, 1 yang. */
  yaos: number[]
  /** The moving line, 0 to 5. */
  dongyao: number
}

/** What lies in a line; all empty where there is nothing. */
export interface LiuyaoSpirit {
  /** 兄弟, 子孙, 妻财, 官鬼 or 父母, seen from the palace of the hexagram that was cast. */
  qin: string
  /** 丁亥 */
  ganzhi: string
  /** 水 */
  wuxing: string
}

export interface LiuyaoLine extends LiuyaoSpirit {
  /** 1 yang, 0 yin. */
  num: number
  /** 1 世, 2 应, else 0. */
  shiying: number
  /** It moves, or came of one that did. */
  change: boolean
  /** 6 or 9 where the line moves; else 0, as everywhere in the changed hexagram. */
  change_yao: number
}

export interface LiuyaoHexagram {
  /** 兑宫 */
  gua_8_gong: string
  gua_name: string
  /** Which of its palace it is: 八纯, 一世 to 五世, 游魂, 归魂. */
  gua_type: string
  yaos: LiuyaoLine[]
  guayi: HexagramText
}

export interface LiuyaoReply extends ExtraLine {
  bazi_data: DivinationMoment
  /** The six beasts. */
  liu_shou: string[]
  /** The hidden spirits: those lines of the palace's own hexagram whose relative the cast one lacks. */
  fushen: LiuyaoSpirit[]
  /** Its other lines, which matter less. */
  fushen_more: LiuyaoSpirit[]
  /** `guashen` is a branch, `shishen` a line from 1 to 6. */
  ben_gua: LiuyaoHexagram & { guashen: number; shishen: number }
  /** The same again where no line moves. */
  bian_gua: LiuyaoHexagram
}

export interface MeihuaHexagram {
  gua_name: string
  /** Six digits, 1 for yang. */
  gua_num: string
  /** The moving line is marked in the base and in the changed hexagram. */
  yaos: { change: boolean }[]
  guayi: HexagramText
}

export interface MeihuaReply extends ExtraLine {
  bazi_data: DivinationMoment
  /** `dongyao` is the moving line, 0 to 5. The trigram that it lies in is 用, the other 体. */
  ben_gua: MeihuaHexagram & { dongyao: number }
  /** With the moving line turned. */
  bian_gua: MeihuaHexagram
  /** With all lines turned. */
  cuo_gua: MeihuaHexagram
  /** Made of the inner four. */
  hu_gua: MeihuaHexagram
  /** Upside down. */
  zong_gua: MeihuaHexagram
}

export interface HexagramApi {
  '/ChineseDivination/GetGua': { body: GuaBody; data: GuaReply }
  '/ChineseDivination/GetLiuyao': { body: LiuyaoBody; data: LiuyaoReply }
  '/ChineseDivination/GetMeihua': { body: MeihuaBody; data: MeihuaReply }
}

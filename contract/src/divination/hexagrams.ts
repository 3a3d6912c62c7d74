import type { DivinationTimeBody } from './shared'

// Lines of a hexagram always come from the bottom.

export interface HexagramLine {
  /** The classic's own text: 初九：潜龙勿用。 */
  title: string
  /** Its short commentary, the 小象. */
  xiang: string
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
  /** The classic's two commentaries on it, 彖 and 大象. */
  tuan: string
  xiang: string
  yao_detail: HexagramLine[]
  /** In today's words: a line to sum it up, the picture of the two trigrams, what it says to any question, and three more. */
  today: Record<'brief' | 'picture' | 'reading' | 'love' | 'work' | 'money', string>
}

/** 用九 or 用六, which only the first two hexagrams have. It belongs to the one that was cast, not to those derived from it. */
export interface ExtraLine {
  yao_yong?: { title: string; xiang: string }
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

/** 六爻. `yaos` counts where the lines were cast, not where they follow from a moment or a number. */
export interface LiuyaoBody extends CastBody {
  /** 1 by chance, 2 set by hand, 3 from the moment, 4 three coins a line, 5 from a number. */
  type: number
  /** Six lines: 6 old yin, 7 young yang, 8 young yin, 9 old yang. The old ones move. */
  yaos: number[]
}

/** 梅花. The same holds for `yaos` and `dongyao`. */
export interface MeihuaBody extends CastBody {
  /** 1 by chance, 2 set by hand, 3 from the moment, 4 from a number. */
  type: number
  /** Six lines: 0 yin, 1 yang. */
  yaos: number[]
  /** The moving line, 0 to 5. */
  dongyao: number
}

export interface HexagramApi {
  '/ChineseDivination/GetGua': { body: GuaBody; data: GuaReply }
}

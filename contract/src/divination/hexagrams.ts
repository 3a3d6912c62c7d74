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

/** One of the 64 by its number, however it was chosen. What else the app sends with it has no meaning here. */
export interface GuaBody {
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

export interface HexagramApi {
  '/ChineseDivination/GetGua': { body: GuaBody; data: GuaReply }
}

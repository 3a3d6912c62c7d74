import type { CardReadingParams, DiceRoll } from '../cards'
import type { GuaBody, LiuyaoBody, MeihuaBody } from './hexagrams'
import type { LiurenBody } from './liuren'
import type { QimenBody } from './qimen'
import type { TaiyiBody } from './taiyi'

type SavedCards = CardReadingParams & { deck_name: string; spread_name: string }

/** What a reading of each kind was made of. From 64卦 on it is what the answer was asked for with. */
export interface DivinationParams {
  /** 星座骰子 */
  1: DiceRoll
  /** 塔罗牌 */
  2: SavedCards
  /** 雷诺曼 */
  3: SavedCards
  /** 易经64卦 */
  4: GuaBody
  /** 六爻 */
  5: LiuyaoBody
  /** 梅花 */
  6: MeihuaBody
  /** 大六壬 */
  7: LiurenBody
  /** 奇门遁甲 */
  8: QimenBody
  /** 太乙神数 */
  9: TaiyiBody
  /** 地占: the sixteen figures, as they are saved. */
  10: { numbers: string[] }
}
export type DivinationKind = keyof DivinationParams

/** A reading that the user has kept. */
export type DivinationRecord<Kind extends DivinationKind = DivinationKind> = {
  [Type in Kind]: {
    id: number
    type: Type
    /** May be empty. */
    question: string
    params: DivinationParams[Type]
    /** When it was first saved, by the clock of China: yyyy-MM-dd HH:mm */
    create_time: string
    remark: string
  }
}[Kind]

/** Answers with the record's id. */
interface Save<Params> {
  /** `user_divination_id` is the record that this one replaces; 0 makes a new one. */
  body: Params & { user_divination_id: number; question: string }
  data: number
}

export interface DivinationRecordApi {
  '/ChineseDivination/SaveYi': Save<DivinationParams[4]>
  '/ChineseDivination/SaveLiuyao': Save<DivinationParams[5]>
  '/ChineseDivination/SaveMeihua': Save<DivinationParams[6]>
  '/ChineseDivination/SaveLiuren': Save<DivinationParams[7]>
  '/ChineseDivination/SaveQimen': Save<DivinationParams[8]>
  '/ChineseDivination/SaveTaiyi': Save<DivinationParams[9]>

  /** The newest first. `type` 0 for all kinds; `search` looks into the questions. */
  '/UserDivination/MyList': {
    body: { type: DivinationKind | 0; page: number; num: number; search: string }
    data: { list: DivinationRecord[]; total: number }
  }
  '/UserDivination/Del': { body: { id: number }; data: null }
  '/UserDivination/Info': { body: { id: number }; data: DivinationRecord }
}

import type { CardReadingParams, DiceRoll } from '../cards'
import type { GuaBody, LiuyaoBody, MeihuaBody } from './hexagrams'
import type { divinationKinds } from './kinds'
import type { LiurenBody } from './liuren'
import type { QimenBody } from './qimen'
import type { TaiyiBody } from './taiyi'

type SavedCards = CardReadingParams & { deck_name: string; spread_name: string }

/** What a reading of each kind was made of. From 64卦 on it is what the answer was asked for with. */
export interface DivinationParams {
  [divinationKinds.dice]: DiceRoll
  [divinationKinds.tarot]: SavedCards
  [divinationKinds.lenormand]: SavedCards
  [divinationKinds.yi]: GuaBody
  [divinationKinds.liuyao]: LiuyaoBody
  [divinationKinds.meihua]: MeihuaBody
  [divinationKinds.liuren]: LiurenBody
  [divinationKinds.qimen]: QimenBody
  [divinationKinds.taiyi]: TaiyiBody
  /** The sixteen figures, as they are saved. */
  [divinationKinds.geomancy]: { numbers: string[] }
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
  '/ChineseDivination/SaveYi': Save<DivinationParams[typeof divinationKinds.yi]>
  '/ChineseDivination/SaveLiuyao': Save<DivinationParams[typeof divinationKinds.liuyao]>
  '/ChineseDivination/SaveMeihua': Save<DivinationParams[typeof divinationKinds.meihua]>
  '/ChineseDivination/SaveLiuren': Save<DivinationParams[typeof divinationKinds.liuren]>
  '/ChineseDivination/SaveQimen': Save<DivinationParams[typeof divinationKinds.qimen]>
  '/ChineseDivination/SaveTaiyi': Save<DivinationParams[typeof divinationKinds.taiyi]>

  /** The newest first. `type` 0 for all kinds; `search` looks into the questions. */
  '/UserDivination/MyList': {
    body: { type: DivinationKind | 0; page: number; num: number; search: string }
    data: { list: DivinationRecord[]; total: number }
  }
  '/UserDivination/Del': { body: { id: number }; data: null }
  '/UserDivination/Info': { body: { id: number }; data: DivinationRecord }
}

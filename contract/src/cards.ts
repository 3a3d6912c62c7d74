import type { Help } from './core/help'
import type { Press } from './core/press'
import type { divinationKinds } from './divination/kinds'

/** Tarot and lenormand are told alike; tarot counts its 78 cards from 0 (majors, swords, wands, cups, coins), lenormand its 36. */
export interface DrawnCard {
  /** The card's number in its deck, from 0. Pictures of lenormand cards count from 1. */
  index: number
  /** 1 when it lies upside down. */
  state: 0 | 1
  name?: string
}

export interface AiProduct {
  /** 1 where a reading is offered. */
  status: number
  /** How much of a reading it is: 0 up to three cards, 1 more. */
  level: number
  /** What its voucher is called. */
  name: string
  /**
   * The voucher that a reading costs, as the counts in the login record name it. "tarotA1" can be had for nothing, and so
   * can each where none are sold.
   */
  product_no: string
}

/** What a list of spreads tells, and all that drawing the cards needs. */
export interface CardSpread {
  id: number
  name: string
  desc: string
  /** Without the director. */
  card_num: number
  /** Tarot 通用, 感情, 事业学业, 财富; lenormand 基础, 进阶, 大桌. */
  tags: string[]
  ai_product: AiProduct
  /** Empty where the user asks. */
  fixed_question: string
  /** Examples of its own; without any the app has some for each spread. */
  questions: string[]
  info: string
  /** Whether a place takes only the cards of its `card_num_scope`. */
  need_scope: boolean
  /** One for each place, in the order in which cards are drawn. */
  items: { card_num_scope: CardScope }[]
  /** Whether a director may be drawn as well. */
  need_director: boolean
  /** Null for lenormand, whose spreads have no place for one. */
  director: { card_num_scope: CardScope } | null
  /** Whether all cards can be turned at once; lenormand only. */
  turn_all?: boolean
}

/** The first and the last card that are allowed. */
export type CardScope = [first: number, last: number]

/**
 * Where the cards of a spread lie, for one draw: where a director was drawn the box is higher. Lengths are those of
 * CSS. `top` is a share of the box's height, `left` and `width` of its width; `word` is a box within its card.
 */
export interface SpreadLayout {
  /** In the order of the cards. */
  items: CardPlace[]
  /** Null for lenormand. */
  director: CardPlace | null
  /** How high the box is, its width being 1. The deck's own `ratio` stretches it. */
  ratio: number
  /** For places without a width of their own. */
  card_width: string
  font_size: string
  font_color: string
  info: string
  ai_product: AiProduct
}

interface LaidSpread extends Help {
  spread_info: SpreadLayout
}

export interface CardPlace {
  top: string
  left: string
  width?: string
  /** The card is turned by it, with its label. */
  degree: number
  word: Record<'content' | 'top' | 'bottom' | 'left' | 'right' | 'width' | 'height', string> & {
    style?: { 'line-height': string }
  }
}

export interface Deck {
  id: number
  name: string
  /** How much the box of a spread is stretched for it. */
  ratio: number
  /** A card's height, its width being 1. */
  card_ratio: number
  card_num: number
  free: boolean
}

export interface DeckOffer {
  id: number
  name: string
  /** The address of its picture, from the root of the server. */
  cover: string
  desc: string
  free: boolean
  /** Whether the user has it: for nothing or bought. */
  available: boolean
  coin_num: number
}

interface SpreadDraw {
  question: string
  /** The spread. */
  id: number
  deck_id: number
  cards: DrawnCard[]
  director?: DrawnCard | null
}

/** The user's own birth, where there is exactly one; else 0 and an empty text. */
interface Asker {
  /** 1 male, 2 female. */
  gender: number
  /** "yyyy-MM-dd" */
  birthday: string
}

interface SaveCardsBody extends SpreadDraw, Asker {
  /** The saved reading that this one replaces; 0 for a new one. */
  user_divination_id: number
  remark: string
}

/** What an AI reading of cards was made of. Saved with it. */
export interface CardReadingParams {
  spread_id: number
  deck_id: number
  cards: DrawnCard[]
  director?: DrawnCard | null
}

interface CardReadingBody {
  question: string
  tarot_info: CardReadingParams & Asker
  /** Whether to ask back, with code 2, when the newest reading had the same question. */
  check: boolean
}

/** It comes whole. Line breaks are kept, an empty line parts paragraphs. */
export interface AiReading {
  output: string
  /** For its rating. */
  id: number
  /** Says who wrote it. */
  tip: string
}

/** Three dice of twelve faces: the Sun to Pluto, then the northern and the southern node; the signs; the houses. */
export interface DiceRoll {
  planet: number
  sign: number
  house: number
}

/** The same, as the pages of the dice say it. */
interface DiceThrow {
  question: string
  planet: number
  constellation: number
  house: number
}

/** What somebody thinks of a reading. */
export const readingScores = { liked: 5, disliked: 1 } as const
export type ReadingScore = (typeof readingScores)[keyof typeof readingScores]

/** A reading in the history. */
export type AiRecord = {
  id: number
  question: string
  /** JSON: a `DiceRoll` or `CardReadingParams`. */
  params: string
  answer: string
  /** 0 while it has none. */
  score: ReadingScore | 0
  /** "yyyy-MM-dd HH:mm" */
  create_time: string
  remark: string
} & (
  | { type: typeof divinationKinds.dice; params_info: DiceRoll }
  | {
      type: typeof divinationKinds.tarot | typeof divinationKinds.lenormand
      params_info: { deck_name: string; spread_name: string }
    }
)

export interface CardApi {
  '/Tarot/GetTarotSpreads': { body: object; data: CardSpread[] }
  '/Lenormand/GetSpreads': { body: object; data: CardSpread[] }
  '/Tarot/GetTarotSpreadById': { body: SpreadDraw; data: LaidSpread }
  '/Lenormand/GetSpreadById': { body: SpreadDraw; data: LaidSpread }

  '/Tarot/GetTarotDecks': { body: object; data: DeckOffer[] }
  '/Lenormand/GetDecks': { body: object; data: DeckOffer[] }
  /** Refused to those who don't have the deck. */
  '/Tarot/GetTarotDeck': { body: { id: number }; data: Deck }
  '/Lenormand/GetDeck': { body: { id: number }; data: Deck }
  /** Costs what the list says, whatever is sent; a deck that the user has already costs nothing more. */
  '/Tarot/BuyDeck': { body: { deck_id: number; coin_num: number } & Press; data: null }
  '/Lenormand/BuyDeck': { body: { deck_id: number; coin_num: number } & Press; data: null }

  /** Answers with the id of the saved reading. */
  '/Tarot/Save': { body: SaveCardsBody; data: number }
  '/Lenormand/Save': { body: SaveCardsBody; data: number }

  /**
   * A reading costs a voucher. The same draw for the same question is read and paid once: asked for again, because the
   * connection was lost or the cards were opened again, it is the same reading. Code 2: see `check`. Code 3: a message
   * that wants a box of its own.
   */
  '/Ai/TarotAI': { body: CardReadingBody; data: AiReading }
  '/Ai/LenormandAI': { body: CardReadingBody; data: AiReading }
  '/Ai/DiceAI': { body: { question: string; role_id: number } & DiceRoll & Asker; data: AiReading }
  /** What the card of a day says; for everybody. */
  '/Ai/TarotDaily': { body: { card_index: number; state: number }; data: { output: string } }

  /** The vouchers of the day: 1 for dice, 2 for cards. */
  '/UserBenefit/Receive': { body: { id: number }; data: null }
  /** The first one stays. */
  '/UserAi/SetScore': { body: { id: number; score: ReadingScore }; data: null }
  /** `type` 0 for all. */
  '/UserAi/MyList': {
    body: { type: number; page: number; num: number; search: string }
    data: { list: AiRecord[]; total: number }
  }
  '/UserAi/Del': { body: { id: number }; data: null }

  /**
   * One text for each face. A question of seven characters and more is saved with its roll, once, for a user; not one that
   * is only looked at `again`, since its record may have been deleted.
   */
  '/Dice/GetExplanation': {
    body: DiceThrow & { again?: boolean }
    data: Record<'planet' | 'constellation' | 'house', string>
  }
  '/Dice/Save': { body: DiceThrow & Asker; data: null }

  /** `numbers`: the sixteen figures, each its four rows from the top, "1" one dot and "0" two. */
  '/Geomancy/SaveGeomancy': {
    body: { user_divination_id: number; question: string; remark: string; numbers: string[] }
    data: number
  }

  '/AnswerBook/GetOne': { body: object; data: { title: string; title_en: string } }
}

/** What tells one kind of cards from the other; all else they share. */
export interface CardKit {
  kind: 'tarot' | 'lenormand'
  /** Its number among the kinds of readings. */
  type: 2 | 3
  cardNum: number
  /** A card's height, its width being 1. */
  cardRatio: number
}

export const tarotKit: CardKit = { kind: 'tarot', type: 2, cardNum: 78, cardRatio: 1.69 }
export const lenormandKit: CardKit = { kind: 'lenormand', type: 3, cardNum: 36, cardRatio: 1.31 }

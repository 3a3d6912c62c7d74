import { divinationKinds } from '@korvani/contract'

/** What tells one kind of cards from the other; all else they share. */
export interface CardKit {
  kind: 'tarot' | 'lenormand'
  /** Its number among the kinds of readings. */
  type: typeof divinationKinds.tarot | typeof divinationKinds.lenormand
  cardNum: number
  /** A card's height, its width being 1. */
  cardRatio: number
}

export const tarotKit: CardKit = { kind: 'tarot', type: divinationKinds.tarot, cardNum: 78, cardRatio: 1.69 }
export const lenormandKit: CardKit = {
  kind: 'lenormand',
  type: divinationKinds.lenormand,
  cardNum: 36,
  cardRatio: 1.31
}

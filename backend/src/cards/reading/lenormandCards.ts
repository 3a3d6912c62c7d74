import { texts } from '../../core/texts'
import type { Say } from '../../questions/phrasesFor'
import type { Asked } from '../../questions/question'
import type { Subject } from '../../questions/rules'
import type { SpreadPlace } from '../spreads'
import type { Weight } from './answer'

type Text = Record<Subject | 'name' | 'picture' | 'words' | 'reversed' | 'as_second', string>
export const lenormandTexts = texts<Text[]>('cards/lenormand')

/** A card where it lies. The first of two is a thing, the second says how that is. */
export interface PairedCard extends Text {
  place?: SpreadPlace
  index: number
  isReversed: boolean
  lean: number
  noun: string
  house: number
  pace?: string
}

export interface LenormandReading {
  asked: Asked
  cards: PairedCard[]
  weight: Weight
  say: Say
}

/** Four cards, by their names and what they are. */
export const cornersOf = (four: PairedCard[]) =>
  Object.fromEntries(
    four.flatMap(({ name, noun }, index) => {
      const letter = 'abcd'.charAt(index)
      return [
        [letter, name],
        [`n${letter}`, noun]
      ]
    })
  )

import { texts } from '../core/texts'

/** What part of a card's meaning a question is about. */
export type Subject = 'general' | 'love' | 'work' | 'money'

export interface Care {
  /** What always calls for it. */
  pattern?: string
  /** Begins the reading. */
  text: string
  /** Said beside the pictures, in place of the cards' advice. */
  lines?: string[]
  close: string
}

/** How the wording tells what is asked. */
interface Rules {
  /** By its kind. */
  care: Record<string, Care>
  /** Which of a card's texts is used for a topic, where there is one. */
  subjects: Record<string, Subject>
  /** People are spoken of as friends unless the question says otherwise. */
  quarrel: string
  /** Words of politeness, which ask nothing. */
  courtesy: string
  /** What makes a clause a question. */
  asks: string
  forms: { id: string; pattern: string }[]
  unwanted: string
  /** What a question says itself, to be said again for yes: 靠谱吗. */
  said: string
  /** How to say something is asked. */
  saying: string
  modals: { pattern: string; yes: string; no: string }[]
  object: string[]
  options: string
}

export const rules = texts<Rules>('questions/rules')

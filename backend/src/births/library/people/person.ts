import type { Category } from './categories'

/** Somebody of history whose birth was written down, with what is told of them. */
export interface Person {
  name: string
  /** In the person's own language, or as libraries write it. */
  latin: string
  /** 1 male, 2 female. */
  sex: 1 | 2
  /** yyyy-MM-dd HH:mm by the clock of the place, before 15 October 1582 in the Julian calendar. Some hours are unknown. */
  born: string
  /** Country, region and town joined by commas. */
  place: string
  lat: number
  lng: number
  /** Hours west of UTC. Absent where people lived by the sun of their own town. */
  zone?: number
  summer?: 1
  rating: Rating
  /**
   * Who wrote the birth down, or where that was found. Three lists were read from cura.free.fr (Gauquelin's, after the
   * registers) and tig12.github.io/g5 (Müller's of men and of women); other pages are named beside the source.
   */
  source: string
  /** Minutes by which the birth may have been earlier and later. */
  within?: [earlier: number, later: number]
  /** What is known of the hour, or of the date, in words. */
  range?: string
  brief: string
  life: string
  work: string
  study: string
  bond: string
  // Further sides of the life, where there is something to tell.
  health?: string
  wealth?: string
  society?: string
  love?: string
  events: string[]
  categories: Category[]
}

/** How far the hour can be trusted: AA certified, A told by the family, B from a biography, C with care, DD contradictory, X no hour, XX no date. */
export type Rating = 'AA' | 'A' | 'B' | 'C' | 'DD' | 'X' | 'XX'

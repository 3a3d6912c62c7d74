import type { BirthTime } from '../births/moment'

/** Of whom something is told. */
export interface BornBody extends BirthTime {
  /** 1 male, 2 female. */
  sex: number
}

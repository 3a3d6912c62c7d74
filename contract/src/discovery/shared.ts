/** Of whom something is told. */
export interface BornBody {
  /** yyyy-MM-dd */
  date: string
  /** HH:mm */
  time: string
  summer: number
  /** Hours west of UTC: China is -8. */
  birth_zone: number
  /** 1 male, 2 female. */
  sex: number
}

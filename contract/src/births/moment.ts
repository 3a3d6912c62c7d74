/** When somebody was born, as every request tells it. */
export interface BirthTime {
  /** yyyy-MM-dd */
  date: string
  /** HH:mm or HH:mm:ss */
  time: string
  /** 1 while daylight saving time was on. */
  summer: number
  /** Hours west of UTC: China is -8. */
  birth_zone: number
}

/** The same with the place. */
export interface BirthMoment extends BirthTime {
  lat: number
  lng: number
}

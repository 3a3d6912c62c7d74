/** What is known of a birth: the Sun and the Moon, and one thing that tells the year. Longitudes are degrees. */
export interface BirthGuessBody {
  // Exactly one of the four is true. The planets need a span of years.
  has_month_date: boolean
  /** yyyy-MM */
  month_date: string
  has_year_date: boolean
  year_date: number
  has_jupiter: boolean
  lng_jupiter: number
  has_saturn: boolean
  lng_saturn: number
  start_year: number
  end_year: number

  lng_sun: number
  lng_moon: number
  /** Asks for the place too, by these two. */
  need_geo: boolean
  lng_asc: number
  lng_mc: number
}

export interface BirthGuess {
  /** yyyy-MM-dd HH:mm by the clock of China. */
  datetime: string
  date_msg: string
  has_geo: boolean
  /** Always a place that charts can be made for. */
  lng: number
  lat: number
  /** Why there is no place of the birth's own. */
  geo_msg: string
}

export interface GuessApi {
  '/Birth/Guess': { body: BirthGuessBody; data: BirthGuess[] }
}

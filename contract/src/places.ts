export interface District {
  uname: string
  /** In degrees, north and east positive. */
  lat: number
  lng: number
}

export interface City {
  uname: string
  list: District[]
}

export interface Province {
  uname: string
  list: City[]
}

export interface PlaceApi {
  /** China down to its districts and counties; no list is empty. */
  '/City/GetList': { body: object; data: Province[] }
}

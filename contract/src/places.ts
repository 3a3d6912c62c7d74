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

/** A place of the world. */
export interface FoundCity {
  id: number
  name: string
  country: string
  /** State or province, in China the city too. */
  state: string
  /** In degrees, east and north positive. */
  longitude: number
  latitude: number
  /** The name of the time zone. */
  zone: string
  /** 0 when nothing is known of its zone. */
  zone_id: number
  /** Standard time, in hours west of UTC. */
  zone_int: number
}

export interface PlaceApi {
  /** China down to its districts and counties; no list is empty. */
  '/City/GetList': { body: object; data: Province[] }
  /** Pages count from 1. The best-known places come first. */
  '/City/Search': { body: { page: number; limit: number; name: string }; data: FoundCity[] }
}

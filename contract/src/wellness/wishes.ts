import type { Press } from '../core/press'

interface WishInfo {
  content: string
  planet: string
  planet_icon: string
  /** Empty without one. */
  star: string
  star_icon: string
}

/** A wish on the wall. */
export interface WishRecord {
  id: number
  avatar_url: string
  like_num: number
  create_time: string
  info: WishInfo & {
    /** Names the picture of its bubble. */
    style_icon: string
  }
}

export interface WishDetail {
  id: number
  avatar_url: string
  nick_name: string
  create_time: string
  /** 0 while the user has not sent it luck. */
  like_id: number
  like_num: number
  /** It is the user's own, or the user belongs to the staff. */
  removable: boolean
  info: WishInfo & {
    /**
     * Which of the people's wishes to the planet it was, and how many people have wished there. The wall begins with wishes
     * that are nobody's: theirs is 0.
     */
    planet_num: number
    planet_total: number
    star_num: number
    star_total: number
  }
}

export interface WishStar {
  name: string
  icon: string
  price: number
  intro: string
  desc: string
}

export interface WishPlanet {
  name: string
  icon: string
  price: number
  desc: string
  stars: WishStar[]
}

export interface WishStyle {
  name: string
  icon: string
  price: number
  bg_color: string
  icon_color: string
}

export interface NewWish {
  content: string
  /** The price that the user has seen. */
  coin_num: number
  planet: string
  star: string
  style: string
  datetime: string
  zone_float: number
}

export interface WishApi {
  /** The wish with the id comes first. */
  '/Wish/GetWishPage': {
    body: { id: number }
    data: { title: string; word: string; total_num: number; list: WishRecord[] }
  }
  '/Wish/WishInfo': { body: { id: number }; data: WishDetail }
  '/Wish/Like': { body: { id: number }; data: null }
  '/Wish/MyList': { body: { page: number; num: number }; data: { list: WishRecord[]; total: number } }
  /** For their authors and the staff. */
  '/Wish/Del': { body: { id: number }; data: null }
  '/Wish/GetPlanets': {
    body: { datetime: string; zone_float: number }
    data: { planets: WishPlanet[]; styles: WishStyle[]; tips: string[] }
  }
  /** The new wish's id. */
  '/Wish/Create': { body: NewWish & Press; data: number }
}

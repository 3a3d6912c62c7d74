import type { ChineseBirthBody, ChineseTimeBody } from './shared'
import type { ZhengyuChart, ZhengyuHouse, ZhengyuPlanet, ZhengyuStar, ZhengyuWayBody } from './zhengyu'

/** The sky of a moment over a place, which stand in the fields of the birth. */
export interface ZeriBody extends ChineseBirthBody, ChineseTimeBody, ZhengyuWayBody {
  zeri_settings: {
    /** Life is counted 0 to sunrise, 1 to sunset. */
    ming_sign_type: number
    /** Moving points stand 0 where one sees them, 1 in their house. */
    earth_chart_type: number
    /** The letter of a house system. */
    earth_house_type: string
    /** Bearings count from 0 true, 1 magnetic north. */
    zi_direction: number
    /** How far east of true north the needle points. */
    zi_direction_degree: number
  }
}

/** Its place on the wheel and its palace tell where it stands around the place, its mansion where among the stars. */
export interface ZeriPlanet extends ZhengyuPlanet {
  /** Its bearing, clockwise from north, and its height above the horizon. */
  azalt: [bearing: number, height: number]
}

export interface ZeriReply extends ZhengyuChart {
  /** Where the points stand among the stars. */
  planets: ZhengyuPlanet[]
  /** The same seen from the place. */
  planets_out: ZeriPlanet[]
  houses: Record<number, ZhengyuHouse>
  yaos: ZhengyuStar[]
  /** yyyy-MM-dd HH:mm */
  date_time: string
  /** Degrees that the Sun's bearing changes by in a minute. */
  sun_speed: number
}

export interface ZeriApi {
  '/Zeri/Natal': { body: ZeriBody; data: ZeriReply }
}

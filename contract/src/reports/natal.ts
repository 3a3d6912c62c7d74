import type { BirthMoment } from '../births/moment'

/** A point of the birth chart in its sign, as the list of all tells it. */
export interface NatalPointReading {
  planet: {
    /** The point's key. */
    name: string
    constellation: number
  }
  constellation_planet: {
    /** By which /Astro/NatalPlanetDetail knows the point: 1 Sun to 10 Pluto, 12 Juno, 16 ascendant … */
    planet_id: number
    /** What somebody with the point in this sign may be called. */
    alias_name: string
    /** What the point gets from the sign, in a word or two. */
    power: string
    description: string
  }
}

export interface NatalPlanetDetail {
  planet_info: { name: string; c_name: string; description: string }
  planet: { constellation: number }
  constellation_planet: { alias_name: string; description: string }
  house_info: {
    /** False for the angles, which open houses and stand in none. */
    is_need: boolean
    house: number
    house_desc: string
    /** The houses that it rules: what each is like, and what becomes of it where the ruler stands. */
    hosts: { house: number; desc: string; house_desc: string }[]
  }
  /** The closest first. */
  aspects: NatalPointAspect[]
}

export interface NatalPointAspect {
  /** The other point's key. */
  planet: string
  type: number
  /** 1 applying, 2 separating; 0 where nothing moves. */
  direction: number
  /** 5°07' */
  degree_differ: string
  /** Days since it began, and those that it still lasts. */
  pass_time: number
  left_time: number
  desc: string
}

export interface NatalReadingApi {
  /** In the order in which people ask for them. Points without data for that year are missing. */
  '/Astro/NatalDetail': { body: BirthMoment; data: NatalPointReading[] }
  /** One point; its number travels in the address, as `id`. */
  '/Astro/NatalPlanetDetail': { body: BirthMoment; data: NatalPlanetDetail }
}

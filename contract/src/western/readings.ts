/** A point in its sign. */
export interface SignReading {
  /** What the point gets from the sign, in a word or two. */
  power: string
  /** Its bright and its dark side. */
  c_desc: string
  c_desc_reverse: string
  description: string
}

export interface PlanetReading {
  name: string
  c_name: string
  key_words: string
  description: string
  constellation?: SignReading
  /** The angles, which open houses, have none. */
  house?: { house_id: number; description: string }
}

export interface HouseReading {
  name: string
  /** Its paragraphs stand on lines of their own. */
  description: string
  planets: { name: string; c_name: string; ph_description: string }[]
}

/** The kind of chart that is read, as the app names it; without it that of a birth. */
interface ChartRead {
  chart?: string
}

export interface ReadingApi {
  '/Astro/GetPlanetInfo': {
    body: ChartRead & { planet_name: string; house: number; constellation: number; host_houses: number[] }
    data: PlanetReading
  }
  /** A house with the points in it, and the rulers of the sign that opens it. */
  '/Astro/GetHouseInfo': {
    body: ChartRead & {
      id: number
      /** The sign that opens it: with it the reading tells more. */
      constellation?: number
      planets: { name: string }[]
      /** The house in which a ruler stands tells more, too. */
      hosts: { name: string; constellation: number; house?: number }[]
    }
    data: HouseReading
  }
  '/Astro/GetAspectInfo': {
    body: ChartRead & { planet1_name: string; planet2_name: string; type: number }
    data: { description: string }
  }
  /** What a kind of chart is for, by its number in the library. */
  '/Astro/Chart': {
    body: { id: number }
    data: { name: string; list: { title: string; list: { content: string }[] }[] }
  }
}

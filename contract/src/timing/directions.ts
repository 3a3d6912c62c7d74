import type { BirthMoment } from '../births/moment'
import type { CustomArabicPoint } from '../settings/records'
import type { AscensionalEntry } from '../western/charts'

/** A birth and the lists that directions are made of. */
interface DirectionBody extends BirthMoment {
  /** 0 tropical, 1 sidereal. */
  flag: number
  sid_mode: number
  node_true: boolean
  lilith_true: boolean
  day_num_per_year: number
  day_num_per_month: number
  arabic_customs: CustomArabicPoint[]
  /** Years, from and to. */
  age_range: number[]
  /** 1 to 5: conjunction, opposition, trine, square, sextile; 21 and 22: the parallels. */
  aspect_types: number[]
  promissors: string[]
  significators: string[]
  has_term: boolean
  /** 1 Egyptian, 2 Ptolemaic. */
  term_type: number
}

export interface PrimaryDirectionsBody extends DirectionBody {
  hsys: string
  use_ayanamsa: boolean
  /** Always 1. */
  list_type: number
  /** Placidus by semi-arc PS and under the pole PU, Regiomontanus R, Campanus C. */
  house_system: string
  /** 1 mundane, 2 zodiacal. */
  calc_method: number
  /** 1 direct, 2 converse, 3 both. */
  direction_method: number
  key_type: number
  /** NAIBOD, CARDAN or PTOLEMY. */
  key_name: string
  /** Whose latitude counts: 1 none, 2 the promissors', 3 the significators', 4 both. */
  zodiacal_latitude: number
  bianchini: boolean
  /** Aspects are 1 the promissor's, 2 the significator's. */
  zodiacal_aspect: number
  /** The Moon is directed from where she has come to in the meantime, worked out so many times. */
  moon_sec_motion: boolean
  motion_iteration: number
  has_antiscia: boolean
  has_contra_antiscia: boolean
  /** The mirror's longitude; with `antiscia_ayanamsa` it is the tropical one in sidereal charts too. */
  antiscia_settings: { antiscia_axios_lng: number; antiscia_ayanamsa: boolean }
  has_fixed_star: boolean
  /** False: fixed stars make no aspects but conjunction and opposition. */
  fixed_star_aspect_all: boolean
  fixed_stars: string[]
  has_arabic_prom: boolean
  has_arabic_sig: boolean
  arabic_points: string[]
  has_house_cusp: boolean
}

/** What moves. */
export interface DirectionPromissor {
  /** 1 a point, 2 a term, 3 a fixed star, 4 an antiscion, 5 a contra-antiscion. */
  type: 1 | 2 | 3 | 4 | 5
  /** The point's key or the name that the user gave it, the term's ruler, the star's key. */
  planet_name: string
  /** Of a term. */
  sign?: number
  aspect_type: number
}

export interface PrimaryDirection {
  calc_method: number
  /** 1 direct, 2 converse. */
  direction_type: 1 | 2
  promissor: DirectionPromissor
  sig: { planet_name: string; aspect_type: number }
  /** A point's key or name; house cusps that are no angles read 5宫头. */
  significator: string
  aspect_type: number
  /** Who makes the aspect: 1 the promissor, 2 the significator. */
  zodiacal_aspect: 1 | 2
  /** Degrees of the equator, below 0 converse. */
  arc: number
  /** By the clock of the birth: yyyy-MM-dd HH:mm:ss */
  date_time: string
}

export interface PrimaryDirectionsReply {
  /** As they were used: under the pole there is nothing mundane. */
  house_system: string
  calc_method: number
  key_name: string
  direction_method: number
  age_range: number[]
  /** In the order of time. */
  list: PrimaryDirection[]
}

export interface CircumambulationsBody extends DirectionBody {
  /** As on the wheel, for the user's own points; older apps leave them out. */
  hsys?: string
  use_ayanamsa?: boolean
  /** 1 a degree a year, 2 a degree a day, 3 360 degrees in 365 days. */
  key_type: number
  /** Above 0 the whole circle of that number, whatever the ages. */
  circle_num: number
  /** Tells when the Moon comes within 15° of an aspect of the Sun. */
  moon_link: boolean
}

/** What the walking point meets. */
export interface Circumambulation {
  significator: string
  /** Where it is met. */
  sign: number
  degree_str: string
  /** A point or a term. */
  promissor: DirectionPromissor
  aspect_type: number
  /** Degrees of the equator that have risen. */
  arc: number
  /** By the clock of the birth: yyyy-MM-dd HH:mm:ss */
  date_time: string
  /** 1 the link of the Moon with the Sun begins, 2 it ends with the aspect. */
  moon_type: 0 | 1 | 2
}

export interface CircumambulationsReply {
  key_type: number
  age_range: number[]
  /** In the order of time. With terms it begins with the one in which the walk does. */
  list: Circumambulation[]
  ascensional_table: AscensionalEntry[]
}

export interface DirectionReading {
  list: { title: string; list: { sub_title?: string; content: string }[] }[]
}

export interface DirectionApi {
  '/Astro/PrimaryDirections': { body: PrimaryDirectionsBody; data: PrimaryDirectionsReply }
  '/Astro/Circumambulations': { body: CircumambulationsBody; data: CircumambulationsReply }
  /** What it means that a significator meets a promissor, or walks into the term of a planet. */
  '/Astro/PdItem': {
    body: {
      /** The significator. */
      planet1: string
      /** The promissor, or the term's ruler. */
      planet2: string
      /** The aspect. */
      type: number
      is_term: number
      title: string
      /** 0 primary directions, 1 circumambulations. */
      chart: number
    }
    data: DirectionReading
  }
}

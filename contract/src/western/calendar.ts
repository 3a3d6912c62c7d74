import type { BirthMoment } from '../births/moment'

/** Something that the sky does at a minute. */
export interface CalendarEvent {
  /** yyyy-MM-dd HH:mm:ss, by the clock that was asked for. */
  datetime: string
  /** 1 aspect, 2 station, 3 ingress, 4 void Moon, 5 new or full Moon, 6 shadow of a retrograde. */
  type: 1 | 2 | 3 | 4 | 5 | 6
  /**
   * 1: the aspect's id; 2: 1 turns back, 2 turns forward; 4: 1 begins, 2 ends; 5: 1 new, 2 full; 6: 1 enters the
   * stretch that it will walk back, 2 has left it; otherwise 0.
   */
  sub_type: number
  /** Planets by number, the Sun being 1 and Pluto 10; 0 for none. */
  planet1_id: number
  planet2_id: number
  /** The sign of the first planet, or the one that it enters. */
  constellation: number
  /** A line about what the event is good for. */
  description: string
}

export interface CalendarDay {
  /** yyyy-MM-dd */
  date: string
  /** Three characters for the day's cell; may be empty. */
  title: string
  /** The Moon is void of course: 0 never, 1 for some of the day, 2 all day. */
  moon_none: 0 | 1 | 2
  list: CalendarEvent[]
}

export interface PlanetaryHours {
  year_planet: string
  month_planet: string
  day_planet: string
  /** Twelve hours of the day, then twelve of the night. */
  planet_hours: { start: string; end: string; planet: string }[]
}

/** A part of a planet's way to and fro, by the clock of the birth. */
export interface RetrogradePeriod {
  /** The point's key. */
  planet: string
  /** 1 it walks back, 2 the shadow before, 3 the shadow after, 4 it walks on. */
  type: 1 | 2 | 3 | 4
  title: string
  datetime1: string
  sign1: number
  datetime2: string
  sign2: number
  type_desc: string
  /** What it means in the houses of the birth. */
  house_desc: string
}

export interface RetrogradeReading {
  planet_rec_items: RetrogradePeriod[]
  /** On the houses that the planet rules. */
  hosts_desc: string
  calc_desc: string
}

export interface CalendarApi {
  /**
   * Asked for by GET. Times are yyyy-MM-dd HH:mm:ss, the zone hours west of UTC; with the name of a time zone each day
   * goes by that zone's clock.
   */
  '/Calendar/GetDateListNew': {
    body: { start_datetime: string; end_datetime: string; zone_int: number; time_zone?: string }
    data: CalendarDay[]
  }
  /** Refused where the Sun does not rise or set that day. */
  '/Calendar/PlanetaryHours': {
    body: { datetime: string; lng: number; lat: number; zone_int: number }
    data: PlanetaryHours
  }
  /** `planet_id`: 3 Mercury to 7 Saturn. */
  '/Calendar/GetRetrograde': {
    body: BirthMoment & { planet_id: number; transit_date: string; transit_time: string }
    data: RetrogradeReading
  }
}

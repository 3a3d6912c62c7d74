// What users make for themselves: the phone keeps it and hands it to the server as it stands.

/** Tells phone and account which copy of a record is the newer one. Times are milliseconds since 1970. */
export interface SyncMarks {
  /** The time of its creation. */
  id: number
  update_time: number
  /** Deleted on the phone, but not yet in the account. */
  is_del: 0 | 1
  /** Not yet in the account. */
  is_local: 0 | 1
  /** Changed since the last sync. */
  modified: 0 | 1
  /** The highest comes first. */
  top: number
}

/**
 * A record on its way between phone and account, with the time at which each field was changed. `*` stands for those that
 * are not named; without it a phone says nothing about them. `ids.7` tells when record 7 was put into a folder, or out of
 * it. Older phones leave all of this out: then the record counts as a whole.
 */
export type Sent<Entry> = Entry & { changed?: Record<string, number> }

/**
 * A phone sends what was changed on it, and the `until` of the last answer (0 the first time, with all that it holds).
 * Back comes what the account holds of that, and what was changed on other phones since. Older phones leave `since` out,
 * send all that they hold and keep what comes back in its place.
 *
 * An `until` of 0 says that the account has forgotten what this phone had heard, as it does when the server goes back to a
 * backup. The phone then sends all that it knows, and what is gone.
 */
export interface SyncApi<Records extends object> {
  body: { [List in keyof Records]: Sent<Records[List]>[] } & {
    since?: number
    /** Another part follows. Until the last one comes, only what was sent comes back. */
    more?: boolean
    deleted?: Deleted<Records>
  }
  data: { [List in keyof Records]: Sent<Records[List]>[] } & { until?: number; deleted?: Deleted<Records> }
}

/** The ids of records that are gone for good. */
type Deleted<Records extends object> = { [List in keyof Records]?: number[] }

/** The colours of the Western wheels. */
export interface ChartColours {
  name: string
  /** The tone of the style, "white" or "black". */
  str: string
  show_degree: boolean
  /** The ring of signs, terms and, on a professional chart, houses. */
  out_circle_background: string
  out_circle_border: string
  /** The classic chart's ring of fixed stars and houses. */
  inner_circle_background: string
  inner_circle_border: string
  /** The circle of planets and aspects. */
  inner_circle2_background: string
  inner_circle2_border: string
  constellation_line: string
  /** The axes. */
  house_line_main: string
  house_line: string
  degree_color: string
  house_number: string
  /** Joins a planet's glyph to its position. */
  planet_line: string
  term_line: string
  term_host_color: string
  /** Planets coloured by their direction: direct, retrograde. */
  professional: Record<'planet_color' | 'planet_r_color', string>
  /** The rings of periods around firdaria and decennials. `gray_color` is the faded chart inside. */
  fada: Record<
    | 'border'
    | 'gray_color'
    | 'current_line_color'
    | `${'out' | 'inner'}_circle_${'background' | 'color'}${'' | '_current' | '_past'}`,
    string
  >
  /** The rings around profections. */
  mini: Record<'border' | 'background' | 'color' | 'background_current' | 'color_current' | 'gray_color', string>
}

export interface ChartStyle extends ChartColours, SyncMarks {}

/** A point of the user's own: start + add − minus. */
export interface CustomArabicPoint extends SyncMarks {
  name: string
  /** Always 1 for points made on a phone. */
  type: number
  start: ArabicPointTerm
  add: ArabicPointTerm
  minus: ArabicPointTerm
  /** The formula is reversed between day and night. */
  is_check: boolean
  is_shortest_arc: boolean
  desc: string
}

export interface ArabicPointTerm {
  /** 1 a point, 2 a house cusp, 3 a house's ruler, 4 a degree of a sign, 5 a point's ruler. */
  type: 1 | 2 | 3 | 4 | 5
  name: string
  house: number
  sign: number
  degree: number
}

/** What a birth in the research library must show. Signs and houses count from 1; 0 is any. */
export type BirthAnalysisCondition =
  | { type: 0; planet_name: string; planet_sign: number; planet_house: number }
  | { type: 1; planet_name: string; planet_name_to: string; lng_to: number; orb: number }
  | { type: 2; house: number; house_sign: number }
  | { type: 3; host: number; host_name: string; host_sign: number; host_house: number }

/** Texts left empty were not chosen. */
export interface CetianSearchQuery {
  star_name: string
  star2_name: string
  dizhi: string
  house_name: string
}

export interface UserRecordApi {
  '/ArabicPoint/Sync': SyncApi<{ list: CustomArabicPoint }>
  '/ChartStyles/Sync': SyncApi<{ list: ChartStyle }>
}

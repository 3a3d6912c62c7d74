import type { ServerBirthInfo } from '../births/births'
import type { Press } from '../core/press'

/**
 * A birth as report pages hold it: the app's own form or that in which it travels, with `birth_zone` in both. The server
 * reads the fields named here and keeps the others as they come.
 */
export type ReportBirth = Pick<ServerBirthInfo, 'date' | 'time' | 'birth_zone' | 'summer' | 'lat' | 'lng' | 'sex'> &
  Partial<Pick<ServerBirthInfo, 'name' | 'type' | 'setType'>>

/** One birth or two, the main view first. */
export type ReportBirths = { user: ReportBirth; users?: undefined } | { users: ReportBirth[]; user?: undefined }

export interface ReportCatalogueItem {
  id: number
  name: string
  sub_title: string
  /** 1 to 7: its cover and its colours. */
  style_id: number
  /** An address. */
  item_cover: string
  /** How many births it is about. */
  birth_type: 1 | 2
  /** In coins. */
  price: number
}

/** Any report in the form that one page can show. Every text may hold line breaks; what is missing is left out. */
export interface ReportText {
  desc?: string
  items: ReportSection[]
}

export interface ReportSection {
  title: string
  /** Stands before the subsections. */
  desc?: string
  sub_items?: (ReportParagraph & { sub_items?: ReportParagraph[] })[]
  /** Stands last. */
  tip?: string
}

export interface ReportParagraph {
  title?: string
  desc?: string
}

/** Stands at the end of reports on the whole chart, on a house and on a pair. */
export interface ReportClosing {
  consultation_info: {
    title: string
    desc: string[]
    sub_title: string
    sub_title_content: string[]
    question_title: string
    /** A line each. */
    questions: string
  }
  ending_info: { title: string; desc: string[] }
}

/** By point key, and by the number of the house. */
interface ReportPlaces {
  planets: Record<string, { constellation: number; house: number; speed: number }>
  houses: Record<string, { constellation: number }>
}

/** Report 7. Names and texts of planets in a house stand in the same order, without the Sun and the Moon, told before. */
export type LiteReportInfo = ReportPlaces &
  ReportClosing &
  Record<
    | 'asc_str'
    | 'host_str'
    | 'sun_str'
    | 'sun_house_str'
    | 'sun_moon_constellation_str'
    | 'moon_str'
    | 'moon_house_str'
    | 'element_str'
    | 'quality_str'
    | 'orientation_str'
    | 'house_5_str'
    | 'host_5_str'
    | 'moon_sun_str'
    | 'house_2_str'
    | 'host_2_str',
    string
  > &
  Record<'planet_names_5' | 'planet_strs_5' | 'planet_names_2' | 'planet_strs_2', string[]>

/** Report 1. */
export type MarriageReportInfo = ReportPlaces &
  Record<
    | 'description'
    | 'juno_str'
    | 'juno_house_str'
    | 'time_str'
    | 'jieduo_str'
    | 'house_7_str'
    | 'host_7_str'
    | 'moon_str'
    | 'venus_str'
    | 'sun_str'
    | 'mars_str',
    string
  > & { juno_aspects: { type: number; planet_name: string; content: string }[] }

/** `report_info` of the reports 8 and 10 to 13. */
export type HouseReportInfo = ReportClosing &
  Record<
    | 'prefix'
    | 'house_title'
    | 'house'
    | 'house_sub_title'
    | 'house_sub_title_content'
    | 'house_sign_title'
    | 'house_sign'
    | 'house_host_title'
    | 'house_host_sub_title'
    | 'house_host_sub_title_content'
    | 'host_sub_title'
    | 'host'
    | 'host_sign_sub_title'
    | 'host_sign'
    | 'host_sign_status'
    | 'host_house_sub_title'
    | 'host_house',
    string
  >

/** `report_info` of report 9. The texts named `comparison_…` hold "$A" and "$B" for the two names. */
export type PairReportInfo = ReportClosing &
  Record<
    | 'prefix'
    | 'comparison_chart_title'
    | 'prefix_comparison'
    | 'comparison_chart_asc_sun_title'
    | 'comparison_chart_asc_venus_title'
    | 'comparison_chart_mercury_title'
    | 'comparison_chart_mercury_aspect'
    | 'comparison_chart_sun_title'
    | 'comparison_chart_sun_aspect'
    | 'mid_chart_title'
    | 'prefix_co_chart_mid'
    | 'mid_chart_asc_title'
    | 'mid_chart_asc_sign'
    | 'mid_chart_asc_host_status'
    | 'mid_chart_sun_title'
    | 'mid_chart_sun_sign'
    | 'mid_chart_asc_sun_aspects'
    | 'combination_chart_title'
    | 'prefix_co_chart_combination'
    | 'combination_chart_asc_title'
    | 'combination_chart_asc_sign'
    | 'combination_chart_asc_host_status'
    | 'combination_chart_sun_title'
    | 'combination_chart_sun_sign'
    | 'combination_chart_sun_sign_mid'
    | 'combination_chart_asc_sun_aspects',
    string
  > &
  Record<
    | 'comparison_chart_asc_sign_for_sun'
    | 'comparison_chart_asc_sun_aspects'
    | 'comparison_chart_asc_sign_for_venus'
    | 'comparison_chart_asc_venus_aspects'
    | 'comparison_chart_mercury_sign'
    | 'comparison_chart_sun_sign',
    [string, string]
  >

/** `list` of the `report` of report 2. */
export interface PairReportCard {
  title: string
  desc?: string
  tip?: string
  list: {
    title?: string
    desc?: string
    list: {
      title?: string
      desc?: string
      content?: string[]
      contents?: { content: string; style: string }[]
    }[]
  }[]
}

/** Every report has the common form; the further fields are those that its own page reads. */
export type ReportContent = { report: ReportText & { list?: PairReportCard[] } } & Partial<LiteReportInfo> &
  Partial<MarriageReportInfo> & { report_info?: HouseReportInfo | PairReportInfo }

export interface ReportInfo {
  name: string
  style_id: number
  /** An address. */
  cover: string
  /** The user owns it for exactly these birth data; the name does not matter. */
  bought: boolean
  /** In coins. */
  price: number
  other_report_ids: number[]
  /**
   * Whole once it is bought, and from then on as it was that day, whatever becomes of the texts. Before that only its
   * beginning, enough for a screen: later texts are empty, later sections missing.
   */
  info: ReportContent
}

export interface BoughtReport {
  /** Of the purchase. */
  id: number
  report_id: number
  birth_type: 1 | 2
  name: string
  /** "yyyy-MM-dd HH:mm" in China. */
  create_time: string
  /** The birth as it was sent, or both. */
  params: ReportBirth | { users: ReportBirth[] }
}

export interface ReportApi {
  '/Report/GetAll': { body: { version?: string }; data: ReportCatalogueItem[] }
  '/Report/Open': { body: { report_id: number; version?: string } & ReportBirths; data: ReportInfo }
  /**
   * Takes the coins, or the voucher with this id (0: none), and keeps the report. Whoever owns it already pays nothing
   * and gets a 0, too.
   */
  '/Report/Buy': { body: { report_id: number; user_product_id: number } & ReportBirths & Press; data: null }
  /** The newest first. */
  '/Report/GetAllBoughtMore': { body: { version?: string }; data: BoughtReport[] }
  /** Gives a bought report up, without the coins. */
  '/Report/Abandon': { body: { id: number }; data: null }
}

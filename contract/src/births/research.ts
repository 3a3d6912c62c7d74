import type { BirthAnalysisCondition } from '../settings/records'
import type { ServerBirthInfo } from './births'

/** A birth of the research library, with what is known of the life. Texts with the suffix `_cn` are Chinese versions. */
export interface BirthAnalysisRecord {
  info: ServerBirthInfo
  /** Where the record came from. */
  collector: string
  /** How far the hour can be trusted: AA, A, B, C, DD, X, XX … */
  rodden_rating: string
  biography: string
  biography_cn?: string
  relationship: string
  relationship_cn?: string
  events: string
  events_cn?: string
  categories: string
  categories_cn?: string
  source_notes: string
  source_notes_cn?: string
  /** Closes the page. */
  tip: string
}

export interface AnalysisListBody {
  /** Counts from 1. */
  page: number
  num: number
  search: string
  /** 1 the main library, 2 the one for research, -1 both. */
  source_type: number
  /** Empty for any. */
  rodden_rating: string
  /** The way into the tree of categories, from none to three titles. */
  categories: string[]
  birth_page_calc: {
    /** 0 tropical, sidereal by 1 Fagan and Bradley, 2 Lahiri. */
    calc_type: number
    /** 0 Placidus, 1 whole signs, 2 Alcabitius, 3 Regiomontanus. */
    house_type: number
  }
  /** A birth must meet all of them. */
  conditions: BirthAnalysisCondition[]
}

export interface ResearchApi {
  '/Analysis/List': { body: AnalysisListBody; data: { list: BirthAnalysisRecord[]; total: number } }
  '/Analysis/Get': { body: { id: number }; data: BirthAnalysisRecord }
  '/Analysis/Total': { body: object; data: { total: number } }
}

import type { ServerBirthInfo } from './births'

/** What is told of a known person beside the birth itself. */
export interface FamousNotes {
  /** How accurate the data are, up to 100. */
  accuracy: number
  /** The range that the birth lies in, in words. */
  datetime_range: string
  /** How many minutes earlier or later than recorded the birth may have been. */
  minute_minus: number
  minute_add: number
  /** The person in a few words. */
  brief: string
  /** The life story. */
  desc: string
  occupation: string
  education: string
  health: string
  wealth: string
  society: string
  marriage: string
  love: string
  data_source: string
}

export interface FamousBirth extends FamousNotes {
  info: ServerBirthInfo
  /** Who entered the record. */
  user_id: number
  user_name: string
  remark: string
}

/** An emptied minute field travels as null. */
type SentNotes = { [Note in keyof FamousNotes]?: FamousNotes[Note] | null }

type SentRecord = { birth_info: ServerBirthInfo } & SentNotes

/** Some users add records to the library and change their own; the staff changes all. */
export interface FamousBirthApi {
  /** Pages count from 1. `search_type` 0 looks in names, 1 in what tells of the person in a few words. */
  '/BirthFamous/List': {
    body: { page: number; num: number; search: string; search_type: number }
    data: { list: FamousBirth[]; total: number }
  }
  '/BirthFamous/Get': { body: { id: number }; data: FamousBirth }
  /** The server gives the record its id. */
  '/BirthFamous/Create': { body: SentRecord; data: null }
  '/BirthFamous/Edit': { body: SentRecord & { id: number }; data: null }
  '/BirthFamous/Delete': { body: { id: number }; data: null }
  '/BirthFamous/Total': { body: object; data: { total: number } }
}

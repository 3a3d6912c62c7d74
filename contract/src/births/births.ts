import type { Sent, SyncApi } from '../settings/records'
import type { BirthMoment } from './moment'

/** A birth record as it travels. */
export interface ServerBirthInfo extends BirthMoment {
  /** Milliseconds since 1970 at creation. */
  id: number
  /** 0 a built-in sample, 1 the user's own. The app sends it under this name … */
  setType?: number
  /** … and reads it under this one. */
  set_type?: number
  /** The person's relation to the user, 0 to 14. */
  type: number
  name: string
  /** 1 male, 2 female. */
  sex: number
  delta: number
  /** Province, city and district joined by commas. */
  address: string
  lat_current: number
  lng_current: number
  address_current: string
  zone_current: number
  /** Signs 1 to 12, Aries first. */
  sun: number
  moon: number
  asc: number
  /** Stays out of what is shared with others. */
  remark?: string
  keywords: string
  /** Milliseconds since 1970. */
  update_time?: number
  is_local: number
  is_del: number
  is_top: boolean | number
}

/** A folder of birth records; the same on the phone and on the server. */
export interface BirthGroup {
  /** Milliseconds since 1970 at creation. */
  id: number
  name: string
  /** The records in it. */
  ids: number[]
  updateTime: number
  /** 1: deleted, kept until the server has been told. */
  isDel: number
  /** 1: the server has never held it. */
  isLocal: number
  /** 1: changed since the last upload. */
  modified: number
}

export interface BirthApi {
  /** Single changes; whatever is left out stays as it is. */
  '/Birth/Upload': { body: { list?: Sent<ServerBirthInfo>[]; group_list?: Sent<BirthGroup>[] }; data: null }
  '/Birth/Sync': SyncApi<{ list: ServerBirthInfo; group_list: BirthGroup }>
  /** A text to pass on, from which the app of a friend gets the record. */
  '/Birth/GetCodeString': { body: ServerBirthInfo; data: string }
  /** Takes the whole text. */
  '/Birth/GetByCode': { body: { data: string }; data: { birth_info: ServerBirthInfo } }
  /** An invitation for a friend, who puts one record into this account. It ends at a time in seconds since 1970. */
  '/Birth/GetSendBirthToken': { body: object; data: { token: string; expired_time: number } }
  '/Birth/CheckSendBirthToken': { body: { token: string }; data: null }
  '/Birth/SendBirthToInviteCode': { body: { token: string; birth_list: ServerBirthInfo[] }; data: null }
}

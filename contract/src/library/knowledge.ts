import type { AskedPage, PageOf } from '../core/paging'

/** A text of several sections, such as a page behind "说明". */
export interface AboutDocument {
  title: string
  list: DocumentSection[]
  /** Ends with the way to those who help the users. */
  show_bottom_btn: boolean
}

export interface DocumentSection {
  title: string
  list: DocumentItem[]
}

export interface DocumentItem {
  sub_title?: string
  /** Its paragraphs stand on lines of their own. */
  content: string
  images?: string[]
  images_more?: { url: string; style: Record<string, string> }[]
}

export interface HouseEntry {
  id: number
  name: string
  description: string
  /** The house with each sign at its beginning. */
  constellations: { constellation_name: string; constellation_description: string }[]
}

export interface SignEntry {
  id: number
  c_name: string
  power: string
  /** Its rulers. */
  hosts: { c_name: string }[]
  /** Its bright and its dark side. */
  description: string
  description_reverse: string
  info: string
}

export interface PointEntry {
  name: string
  c_name: string
  key_words: string
  description: string
  description_more: string
  /** The point in each sign and in each house. */
  constellation_list: { id: number; c_name: string; description: string }[]
  house_list: { id: number; name: string; description: string }[]
}

/** What a point has to do with the others. */
export interface AspectEntry {
  name: string
  c_name: string
  description: string
  aspects: {
    planet_name: string
    c_name: string
    planet_aspects: { type: number; c_name: string; description: string }[]
  }[]
}

/** All that the library explains, each under the number that it is asked for by. */
export interface KnowledgeIndex {
  houses: { id: number; name: string }[]
  /** Their names go without 座. */
  constellations: { id: number; c_name: string }[]
  /** Planets, asteroids and calculated points. */
  planets1: KnownPoint[]
  planets2: KnownPoint[]
  planets3: KnownPoint[]
  /** Points whose aspects are told. */
  aspects: KnownPoint[]
  charts: { id: number; name: string }[]
  tarot_cards: { id: number; name_cn: string }[]
  lenormand_cards: { id: number; name_cn: string }[]
}

export interface KnownPoint {
  id: number
  name: string
  c_name: string
}

export interface Blog {
  content_type: 'markdown'
  data: { draft: string }
}

export interface Question {
  title: string
  content: string
}

export interface KnowledgeApi {
  '/Knowledge/KnowledgeArr': { body: object; data: KnowledgeIndex }
  '/Knowledge/GetPlanetInfo': { body: { id: number }; data: PointEntry }
  '/Knowledge/GetAspects': { body: { id: number }; data: AspectEntry }
  '/Blog/BlogInfo': { body: { id: number }; data: Blog }
  '/Question/GetList': { body: AskedPage & { category_id?: number }; data: PageOf<Question> }
  /** The document that the address names as `about`; the body holds what its text depends on. */
  '/About/AboutAny': { body: Record<string, unknown>; data: AboutDocument }
  '/Knowledge/GetHouseInfo': { body: { id: number }; data: HouseEntry }
  '/Knowledge/GetConstellationInfo': { body: { id: number }; data: SignEntry }
  '/Knowledge/GetPlanetInfoByName': { body: { name: string }; data: PointEntry }
  '/Knowledge/GetAspectsByName': { body: { name: string }; data: AspectEntry }
}

import type { AskedPage, PageOf } from '../core/paging'
import type { Press } from '../core/press'
import type { ContentTag } from './articles'

export interface CourseSummary {
  id: number
  title: string
  author: string
  cover: string
  /** 1 for one with a large picture. */
  style: number
  /** Whether its tags are shown. */
  tags: boolean
  tag_list: ContentTag[]
}

export interface CourseInfo {
  title: string
  cover: string
  /** Markup. */
  desc: string
  /** Its chapters. */
  list: { title: string; list: LessonSummary[] }[]
  /** In coins. */
  price: number
  price_original: number
  /** 0 while the user has not bought it. */
  user_id: number
}

export interface LessonSummary {
  id: number
  title: string
  /** 1 opens with the course, 2 is free. */
  type: 1 | 2
}

export interface LessonInfo {
  title: string
  /** Markup. */
  content: string
}

export interface CourseApi {
  '/Course/Page': { body: AskedPage; data: PageOf<CourseSummary> }
  '/Course/CourseInfo': { body: { id: number }; data: CourseInfo }
  '/Course/Buy': { body: Press & { id: number }; data: null }
  /** Refused with the code 10032 it names the course that has to be bought. */
  '/Course/LessonInfo': { body: { id: number }; data: LessonInfo }
}

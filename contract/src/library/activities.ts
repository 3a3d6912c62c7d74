import type { AskedPage, PageOf } from '../core/paging'

export interface ActivityInfo {
  title: string
  sub_title: string
  author: string
  datetime: string
  desc_tag: string
  brief: string
  cover: string
  /** Markup. */
  content: string
  /** 1 open for sign-up, 2 closed. */
  status: 1 | 2
  /** 1: joining also means adding an assistant. */
  type: number
  /** 1 free, 2 paid. */
  pay_type: 1 | 2
  /** In cents. */
  price: number
  /** 0 while the user has not joined. */
  user_id: number
  /** The staff's contact link and the picture of its code; either may be empty. */
  client_id: string
  client_image: string
}

/** As it stands in a list. */
export type ActivityItem = Pick<
  ActivityInfo,
  'title' | 'sub_title' | 'datetime' | 'desc_tag' | 'cover' | 'status' | 'user_id'
> & { id: number }

export interface ActivityApi {
  '/Activity/List': { body: AskedPage; data: PageOf<ActivityItem> }
  /** Those that the user has joined. */
  '/Activity/MyList': { body: AskedPage; data: PageOf<ActivityItem> }
  '/Activity/Info': { body: { id: number }; data: ActivityInfo }
  /** Joins a free activity. */
  '/Activity/Buy': { body: { id: number }; data: null }
}

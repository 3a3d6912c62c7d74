import type { AskedPage, PageOf } from '../core/paging'

/** Stands on the home page and leads somewhere. */
export interface Banner {
  /** 0 leads to a page of the app, 1 to an outside address. */
  type: 0 | 1
  page: string
  cover: string
  bg_color: string
  title: string
  title_color: string
  desc: string
  desc_color: string
}

/** `color` is the name of one of the app's colours for tags. */
export interface ContentTag {
  name: string
  color: string
}

export interface ArticleSummary {
  id: number
  title: string
  desc: string
  /** Empty for an article that stands alone. */
  column_title: string
  account_name: string
  /** What the page that shows it may offer: 0 the browser alone, 1 and 2 a share too. */
  account_type: number
  cover: string
  /** 1 for one with a large picture. */
  style: number
  /** Whether its tags are shown. */
  tags: boolean
  tag_list: ContentTag[]
  url: string
}

export interface ArticleCategory {
  id: number
  name: string
  /** Stands on its tab. */
  abbr: string
}

export interface ColumnSummary {
  id: number
  cover: string
  title: string
  author_nick: string
  author_desc: string
}

/** A series of articles by one author. */
export interface ColumnInfo extends ColumnSummary {
  sub_title: string
  author_avatar: string
  desc: string
  /** Its colours, each with six digits: for signs, for its card, for the ground of signs. */
  color2: string
  color3: string
  color4: string
}

export interface ActivitySummary {
  id: number
  cover: string
  title: string
  datetime: string
  desc_tag: string
}

/** What the home page recommends. What is missing counts as none. */
export interface HomeContent {
  banner_list?: Banner[]
  cms_recommend?: { articles?: ArticleSummary[]; columns?: ColumnSummary[] }
  activity_recommend?: { activities?: ActivitySummary[] }
}

export interface ArticleText {
  title: string
  /** Markup. */
  content: string
}

export interface ArticleApi {
  '/Cms/Categories': { body: object; data: ArticleCategory[] }
  /** Those of a category, 0 for all of them, or of a column. */
  '/Cms/Page': { body: AskedPage & { category_id?: number; column_id?: number }; data: PageOf<ArticleSummary> }
  '/Cms/ColumnPage': { body: AskedPage; data: PageOf<ColumnInfo> }
  '/Cms/Column': { body: { id: number }; data: ColumnInfo }
  /** Named by `article_id`, or by `id` where that is "1". */
  '/Article/Article': { body: { article_id: string; id?: number; is_preview: boolean }; data: ArticleText }
  '/Index/IndexContentDataEtcd': { body: { banner_version: string }; data: HomeContent }
}

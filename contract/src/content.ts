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

export interface ArticleSummary {
  title: string
  /** Empty for an article that stands alone. */
  column_title: string
  account_name: string
  cover: string
  /** 1 for one with a large picture. */
  style: number
  url: string
}

export interface ColumnSummary {
  id: number
  cover: string
  title: string
  author_nick: string
  author_desc: string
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

export interface ContentApi {
  '/Index/IndexContentDataEtcd': { body: { banner_version: string }; data: HomeContent }
}

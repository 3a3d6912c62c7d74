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

export interface LibraryApi {
  /** The document that the address names as `about`; the body holds what its text depends on. */
  '/About/AboutAny': { body: Record<string, unknown>; data: AboutDocument }
}

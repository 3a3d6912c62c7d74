/** How a list is asked for page by page; pages count from 1. */
export interface AskedPage {
  page: number
  num: number
  search: string
}

export interface PageOf<Item> {
  list: Item[]
  /** How many there are on all pages. */
  total: number
}

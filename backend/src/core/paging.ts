import * as v from 'valibot'
import type { PageOf } from '@korvani/contract'
import { text } from './checks'
import { toSimplified } from './simplified'

/** How lists are asked for: the page, from 1, and how many entries it has. */
export const pageShape = {
  page: v.pipe(v.number(), v.safeInteger(), v.minValue(1)),
  num: v.pipe(v.number(), v.safeInteger(), v.minValue(1), v.maxValue(100))
}

/** With words that the entries must hold; without any, all are meant. */
export const searchShape = { ...pageShape, search: v.optional(v.pipe(text(100), v.trim()), '') }

/** A page of a list that lies in texts. */
export const pageOf = <Item>(items: readonly Item[], page: { page: number; num: number }): PageOf<Item> => ({
  list: items.slice(offsetOf(page), offsetOf(page) + page.num),
  total: items.length
})

/** The entries in which all of it stands, whichever script somebody types. */
export function withWords<Item>(items: readonly Item[], search: string, textOf: (item: Item) => string) {
  const words = toSimplified(search).toLowerCase()
  return items.filter((item) => textOf(item).toLowerCase().includes(words))
}

/** How many entries lie before the page. */
export const offsetOf = ({ page, num }: { page: number; num: number }) => (page - 1) * num

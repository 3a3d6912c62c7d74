import * as v from 'valibot'

/** How lists are asked for: the page, from 1, and how many entries it has. */
export const pageShape = {
  page: v.pipe(v.number(), v.safeInteger(), v.minValue(1)),
  num: v.pipe(v.number(), v.safeInteger(), v.minValue(1), v.maxValue(100))
}

/** How many entries lie before the page. */
export const offsetOf = ({ page, num }: { page: number; num: number }) => (page - 1) * num

import { houseAbbrs } from './palaces'
import type { ZiweiView } from './view'

/** A word below the name of a star. `look` is its classes, which no two marks of a star share. */
export interface StarMark {
  look: string
  text: string
  /** Marks of one line stand side by side. */
  line?: number
}

/** Width of a column of stars and size of a name, for five stars to ten. Both plain styles write them large. */
export const largeNames = [
  [30, 29],
  [27, 26],
  [23.4, 23],
  [20.6, 20.6],
  [18.4, 18.4],
  [16.6, 16.6]
] as const

/**
 * The stem of the chart's own year comes back in this palace. Two have it in some years; 子 and 丑, which repeat the stems of
 * the first months, never count.
 */
export const isOrigin = ({ chart, palaces }: ZiweiView, branch: number) =>
  branch > 1 && palaces[branch]?.house.gan === chart.natal_info.year_gan

/** The flowing year that stands in a palace while no year is chosen. */
export const yearIn = ({ chart, now }: ZiweiView, branch: number) =>
  now <= 1 ? chart.liu_year_list.find(({ zhi }) => zhi === branch) : undefined

/** The name that a palace has in the decade or the year. */
export function nameIn({ chart }: ZiweiView, key: 'da_xian_info' | 'year_info', branch: number) {
  const number = chart[key]?.houses.indexOf(branch)
  return number === undefined ? '' : houseAbbrs[number]
}

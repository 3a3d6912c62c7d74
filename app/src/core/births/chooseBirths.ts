import { openPage } from '@/platform/pages'
import type { BirthInfo } from '@/store/birthInfos'

/** What a list of records is opened for. Its address holds the number. */
export const birthChoices = {
  /** To look after them. */
  none: 0,
  chartBirth: 1,
  /** Two to compare. */
  pair: 2,
  /** One for the caller alone. */
  caller: 3,
  /** Up to ten for the lucky cities. */
  luckyCity: 4
} as const
export type BirthChoice = (typeof birthChoices)[keyof typeof birthChoices]

/** To the list of records, where others can take the place of these, and from there to `toPage` or back. */
export function chooseBirths(
  selectedBirthList: readonly BirthInfo[],
  choice: BirthChoice = selectedBirthList.length === 2 ? birthChoices.pair : birthChoices.chartBirth,
  toPage = ''
) {
  const further = toPage && `&toPage=${encodeURIComponent(toPage)}`
  return openPage(`/pagesA/birth-list/birth-list?type=${choice}${further}`, { selectedBirthList })
}

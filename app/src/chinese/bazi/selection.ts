import type { BaziReply } from '@korvani/contract'

/** What stands beside the four pillars. */
export interface BaziSelection {
  /** The position among the decades, -1 for the years before the first. */
  decade: number
  year: number
  /** From the month that 立春 opens, 0 to 11. */
  month: number
}

type Periods = Pick<BaziReply, 'dayun_list' | 'xiaoyun'>

/** The first and the last year of a decade; with `withHandover` also the one in which the next begins. */
export function yearsOf({ dayun_list, xiaoyun }: Periods, decade: number, withHandover: boolean) {
  const first = (dayun_list[decade] ?? xiaoyun).year
  const last = decade < 0 ? Math.max(first, (dayun_list[0]?.year ?? first) - 1) : first + 9
  return { first, last: last + (withHandover ? 1 : 0) }
}

/**
 * Where a moment falls, by its calendar month: the year begins in February, and January belongs to the one before.
 * Outside of all decades nothing changes.
 */
export function selectionAt(periods: Periods, date: string, before?: BaziSelection): BaziSelection {
  const [year = 0, month = 1] = date.split('-').map(Number)
  const decades = periods.dayun_list.slice(0, 10)
  const decade = decades.findIndex(({ year: first }) => first <= year && year < first + 10)
  if (decade < 0) return keptIn(periods, date, before)
  if (month > 1) return { decade, year, month: month - 2 }
  const isFirst = year === decades[decade]?.year
  if (isFirst && decade === 0) return { decade, year, month: 11 }
  return { decade: isFirst ? decade - 1 : decade, year: year - 1, month: 11 }
}

/** What was chosen stays, as far as this life has it. Years before the first decade follow the moment. */
function keptIn(periods: Periods, date: string, before: BaziSelection = { decade: 0, year: 0, month: 0 }) {
  const { first, last } = yearsOf(periods, before.decade, false)
  const isKept = before.decade >= 0 && before.year >= first && before.year <= last
  return isKept ? before : selectedDecade(periods, before.decade, date, before.month)
}

/** A decade shows the present year when it holds it, else its first. */
export function selectedDecade(periods: Periods, decade: number, date: string, month: number, withHandover = false) {
  const { first, last } = yearsOf(periods, decade, withHandover)
  const present = Number(date.slice(0, 4))
  return { decade, year: present >= first && present <= last ? present : first, month }
}

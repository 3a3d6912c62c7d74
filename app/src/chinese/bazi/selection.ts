import type { BaziMonth, BaziReply } from '@korvani/contract'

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

/** A year from 立春 to the next, and the month in it that a solar term opens, 0 to 11. */
export type SolarMonth = Pick<BaziSelection, 'year' | 'month'>

/** Where a date falls as far as its calendar month tells: at its beginning the term is still to come. */
export function calendarMonthOf(date: string): SolarMonth {
  const [year = 0, month = 1] = date.split('-').map(Number)
  return month > 1 ? { year, month: month - 2 } : { year: year - 1, month: 11 }
}

/** Where it falls by the terms that open the months of a year. The year itself may begin later. */
export function solarMonthOf(date: string, year: number, months: readonly BaziMonth[]): SolarMonth {
  const [ofYear = 0, ofMonth = 1, ofDay = 1] = date.split('-').map(Number)
  const order = (year: number, month: number, day: number) => (12 * year + month) * 31 + day
  const first = months[0]?.jieqi_date.month ?? 2
  const now = months.findLastIndex(({ jieqi_date: { month, day } }) => {
    const isNextYear = month < first
    return order(isNextYear ? year + 1 : year, month, day) <= order(ofYear, ofMonth, ofDay)
  })
  return now < 0 ? { year: year - 1, month: 11 } : { year, month: now }
}

/** The present among the periods of a life. Outside of all decades nothing changes. */
export function selectionAt(periods: Periods, now: SolarMonth, before?: BaziSelection): BaziSelection {
  const decade = periods.dayun_list.slice(0, 10).findIndex(({ year }) => year <= now.year && now.year < year + 10)
  return decade < 0 ? keptIn(periods, now.year, before) : { decade, ...now }
}

/** What was chosen stays, as far as this life has it. Years before the first decade follow the moment. */
function keptIn(periods: Periods, present: number, before: BaziSelection = { decade: 0, year: 0, month: 0 }) {
  const { first, last } = yearsOf(periods, before.decade, false)
  const isKept = before.decade >= 0 && before.year >= first && before.year <= last
  return isKept ? before : selectedDecade(periods, before.decade, present, before.month)
}

/** A decade shows the present year when it holds it, else its first. */
export function selectedDecade(
  periods: Periods,
  decade: number,
  present: number,
  month: number,
  withHandover = false
): BaziSelection {
  const { first, last } = yearsOf(periods, decade, withHandover)
  return { decade, year: present >= first && present <= last ? present : first, month }
}

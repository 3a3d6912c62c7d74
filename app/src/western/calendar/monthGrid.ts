import { dateText, daysOf, momentOf, onCalendar } from '@/core/calendar/moments'

export interface CalendarCell {
  /** yyyy-MM-dd */
  date: string
  day: number
  /** Belongs to the month, not to its neighbours. */
  currentMonth: boolean
}

/** What a calendar tells about a day. */
export interface DayNotes {
  lines: readonly string[]
  /** What a dot beside the number stands for. */
  dot?: string
}

/** The month of a date in whole weeks from Sunday on. */
export function monthGrid(date: string): CalendarCell[] {
  const weekday = new Date(`${date.slice(0, 7)}-01T00:00Z`).getUTCDay()
  const month = daysIn(date)
  const before = weekday ? daysIn(addMonths(date, -1)).slice(-weekday) : []
  const after = daysIn(addMonths(date, 1)).slice(0, (7 - ((weekday + month.length) % 7)) % 7)
  return [before, month, after].flatMap((days) =>
    days.map((moment) => ({ date: dateText(moment), day: moment.day, currentMonth: days === month }))
  )
}

function daysIn(date: string) {
  const moment = momentOf(date)
  return daysOf(moment.year, moment.month).map((day) => ({ ...moment, day }))
}

/** The same day some months later, or the last one of a month that has fewer. */
export function addMonths(date: string, months: number) {
  const moment = momentOf(date)
  const count = moment.year * 12 + moment.month - 1 + months
  return dateText(onCalendar({ ...moment, year: Math.floor(count / 12), month: (count % 12) + 1 }))
}

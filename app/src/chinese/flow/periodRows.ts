import type { FlowMonth, StemBranch } from '@korvani/contract'
import { formatDate } from '@/platform/dates'
import { lunarDayNames, lunarMonthNames, pillarText, zhiNames } from '../names'
import type { FlowCell, FlowEntry, FlowTableRow } from './flowRules'

// Rows of the table of periods that the palace charts share. Each says what an entry carries for its own request.

/** The year of the pillars that runs now, as far as its month tells: in January the last one still does. */
export function presentYear() {
  const [year, month] = formatDate(new Date(), 'yyyy-MM').split('-').map(Number)
  return (year ?? 0) - (month === 1 ? 1 : 0)
}

/**
 * The position of the decade that runs now, by the first years of all. -1 before the first one; who has lived through all of
 * them is looked at from the beginning.
 */
export function presentDecade(firstYears: readonly number[], present = presentYear()) {
  const decade = firstYears.findLastIndex((first) => first <= present)
  return present < (firstYears[decade] ?? present) + 10 ? decade : 0
}

/**
 * Years with the age that people have in them. They follow from the chosen decade at once, whatever answer is still on its
 * way, so that no tap can meet those of another one.
 */
export const yearRow = <Entry>(
  years: readonly number[],
  birthYear: number,
  entryOf: (year: number, pillar: StemBranch, index: number) => Entry,
  present = presentYear()
): FlowTableRow<Entry> => ({
  row: 2,
  title: '流年',
  cells: years.map((year, index): FlowCell<Entry> => {
    const pillar = { gan: (year + 6) % 10, zhi: (year + 8) % 12 }
    return {
      entry: entryOf(year, pillar, index),
      lines: [String(year), `${pillarText(pillar)} ${year + 1 - birthYear}`],
      isPresent: year === present
    }
  })
})

export const yearsFrom = (first: number, count: number) =>
  Array.from({ length: Math.max(0, count) }, (_, index) => first + index)

/** Of a year whose months are not known yet there are the names that all years have. */
type NamedMonth = FlowMonth | { month: number }
export const plainMonths: readonly NamedMonth[] = lunarMonthNames.map((_, index) => ({ month: index + 1 }))

export const monthRow = <Month extends NamedMonth, Entry>(
  months: readonly Month[],
  entryOf: (month: Month, index: number) => Entry
): FlowTableRow<Entry> => ({
  row: 3,
  title: '流月',
  cells: months.map((month, index) => {
    const name = `${lunarMonthNames[month.month - 1] ?? ''}月`
    return {
      entry: entryOf(month, index),
      ...('gan' in month
        ? { lines: [month.is_leap ? `闰${name}` : name, pillarText(month)], isUnderlined: month.has_leap }
        : { lines: [name] })
    }
  })
})

/** A lunar month has 29 days or 30. The place of the last one stays empty then, so that no cell moves under a finger. */
export const dayAndHourRows = (days = 30): FlowTableRow<FlowEntry>[] => [
  {
    row: 4,
    title: '流日',
    cells: lunarDayNames.map((name, index) => ({ entry: { number: index + 1 }, lines: [index < days ? name : ''] }))
  },
  {
    row: 5,
    title: '流时',
    cells: zhiNames.map((name, index) => ({ entry: { number: index + 1 }, lines: [`${name}时`] }))
  }
]

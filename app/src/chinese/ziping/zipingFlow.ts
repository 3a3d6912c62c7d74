import type { ZwdsMonth, StemBranch, ZipingBody, ZipingReply } from '@korvani/contract'
import type { Flow, FlowEntry, FlowRow, FlowTableRow } from '../flow/flowRules'
import { lunarDayNames, lunarMonthNames, pillarText, zhiNames } from '../names'

/**
 * A period of the table. Decades and years count from the first that is offered, months, days and hours from 1. Days and
 * hours have no pillar here: they are told by the chart.
 */
export interface ZipingPeriod extends FlowEntry, Partial<StemBranch> {
  year?: number
}

/** The pillar of a year. */
export const pillarOfYear = (year: number) => ({ gan: (year + 6) % 10, zhi: (year + 8) % 12 })

/** Years with the age that people have in them, told at once, whatever answer is still on its way. */
export const yearsFrom = (first: number, count: number, birthYear: number) =>
  Array.from({ length: count }, (_, index) => {
    const year = first + index
    const pillar = pillarOfYear(year)
    const lines: [string, string] = [String(year), `${pillarText(pillar)} ${year + 1 - birthYear}`]
    return { year, pillar, lines }
  })

type FlowBody = Pick<
  ZipingBody,
  'liu_type' | 'daxian_index' | 'year_index' | 'house_input' | 'year' | 'month' | 'day' | 'hour'
>

/** What the chart is overlaid with, as it is asked for. */
export function flowBody({ level, chosen }: Flow<ZipingPeriod>): FlowBody {
  const told = level > 0 ? chosen[Math.min(level, 3) as FlowRow] : undefined
  return {
    liu_type: level,
    daxian_index: level ? (chosen[1]?.number ?? -1) : 0,
    year_index: chosen[2]?.number ?? 0,
    house_input: told?.gan === undefined || told.zhi === undefined ? null : { gan: told.gan, zhi: told.zhi },
    ...(level >= 3 && {
      year: chosen[2]?.year,
      month: chosen[3]?.number ?? 1,
      day: chosen[4]?.number ?? 1,
      hour: chosen[5]?.number ?? 1
    })
  }
}

/** The rows of the table. `birthYear` is what people count their age from: it is their first year. */
export function flowRows(
  { daxian_list, liu_month_list }: ZipingReply,
  { level, chosen }: Flow<ZipingPeriod>,
  birthYear: number
): FlowTableRow<ZipingPeriod>[] {
  const decade = daxian_list[level ? (chosen[1]?.number ?? -1) : 0]
  const years = decade
    ? yearsFrom(birthYear + decade.start, 10, birthYear)
    : yearsFrom(birthYear, Math.max(1, daxian_list[0]?.start ?? 1), birthYear)
  const month = liu_month_list[(chosen[3]?.number ?? 1) - 1]
  return [
    {
      row: 1,
      title: '大运',
      cells: daxian_list.map(({ start, end, gan, zhi }, number) => ({
        entry: { number, gan, zhi },
        lines: [`${start}-${end}`, `${pillarText({ gan, zhi })}运`]
      }))
    },
    {
      row: 2,
      title: '流年',
      cells: years.map(({ year, pillar, lines }, number) => ({ entry: { number, year, ...pillar }, lines }))
    },
    {
      row: 3,
      title: '流月',
      cells: liu_month_list.map((one, index) => ({
        entry: { number: index + 1, gan: one.gan, zhi: one.zhi },
        lines: [monthName(one), pillarText(one)],
        isUnderlined: one.has_leap
      }))
    },
    ...dayAndHourRows(month?.day_num)
  ]
}

export const monthName = ({ is_leap, month }: ZwdsMonth) =>
  `${is_leap ? '闰' : ''}${lunarMonthNames[month - 1] ?? ''}月`

/** A lunar month has 29 days or 30. */
export const dayAndHourRows = (days = 30): FlowTableRow<FlowEntry>[] => [
  {
    row: 4,
    title: '流日',
    cells: lunarDayNames.slice(0, days).map((name, index) => ({ entry: { number: index + 1 }, lines: [name] }))
  },
  {
    row: 5,
    title: '流时',
    cells: zhiNames.map((name, index) => ({ entry: { number: index + 1 }, lines: [`${name}时`] }))
  }
]

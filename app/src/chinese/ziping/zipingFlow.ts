import type { StemBranch, ZipingBody, ZipingReply } from '@korvani/contract'
import type { Flow, FlowEntry, FlowRow, FlowTableRow } from '../flow/flowRules'
import { dayAndHourRows, monthRow, yearRow, yearsFrom } from '../flow/periodRows'
import { pillarText } from '../names'

/**
 * A period of the table. Decades and years count from the first that is offered, months, days and hours from 1. Days and
 * hours have no pillar here: they are told by the chart.
 */
export interface ZipingPeriod extends FlowEntry, Partial<StemBranch> {
  year?: number
}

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
    ? yearsFrom(birthYear + decade.start, 10)
    : yearsFrom(birthYear, Math.max(1, daxian_list[0]?.start ?? 1))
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
    yearRow(years, birthYear, (year, pillar, number) => ({ number, year, ...pillar })),
    monthRow(liu_month_list, ({ gan, zhi }, index) => ({ number: index + 1, gan, zhi })),
    ...dayAndHourRows(month?.day_num)
  ]
}

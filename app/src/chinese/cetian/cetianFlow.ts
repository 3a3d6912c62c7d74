import type { CetianReply, ZwdsMonth, StemBranch } from '@korvani/contract'
import type { Flow, FlowEntry, FlowTableRow } from '../flow/flowRules'
import { dayAndHourRows, monthRow, yearRow, yearsFrom } from '../flow/periodRows'
import { pillarText } from '../names'

/** A period of the table. Months have their place among those of the year too. */
export interface CetianEntry extends FlowEntry, Partial<StemBranch> {
  position?: number
}

/** The rows of the table: ten years, single years and, when wanted, all that is shorter. */
export function cetianRows(
  { da_xian_list, liu_month_list, qiyun_age }: CetianReply,
  { level, chosen }: Flow<CetianEntry>,
  { birthYear, showsYears, showsAll }: { birthYear: number; showsYears: boolean; showsAll: boolean }
): FlowTableRow<CetianEntry>[] {
  const decade = da_xian_list[level > 0 ? (chosen[1]?.number ?? 0) : 0]
  const age = (year: number) => year + qiyun_age - 1
  const rows: FlowTableRow<CetianEntry>[] = [
    {
      row: 1,
      title: '大限',
      cells: da_xian_list.map(({ year, start, end, gan, zhi }, number) => ({
        entry: { number, gan, zhi },
        lines: [showsYears ? String(year) : `${age(start)}-${age(end)}`, `${pillarText({ gan, zhi })}限`]
      }))
    },
    yearRow(yearsFrom(decade?.year ?? birthYear, 10), birthYear, (number, pillar) => ({ number, ...pillar }))
  ]
  if (!showsAll) return rows
  return [
    ...rows,
    monthRow(liu_month_list, (month, index) => ({
      number: monthNumber(month),
      position: index + 1,
      gan: month.gan,
      zhi: month.zhi
    })),
    ...dayAndHourRows(liu_month_list.find((month) => monthNumber(month) === (chosen[3]?.number ?? 1))?.day_num)
  ]
}

/** The same for a month in every year, with or without a leap month before it. */
const monthNumber = ({ month, is_leap }: ZwdsMonth) => month + (is_leap ? 12 : 0)

/**
 * What was chosen on somebody else's chart, told for this one: a year stays, but lies in other ten. Undefined when this
 * life does not have it.
 */
export function fitted(flow: Flow<CetianEntry>, { da_xian_list }: CetianReply): Flow<CetianEntry> | undefined {
  const year = flow.level >= 2 ? flow.chosen[2]?.number : undefined
  if (year === undefined || !flow.chosen[1]) return flow
  const number = da_xian_list.findLastIndex((decade) => decade.year <= year)
  const decade = da_xian_list[number]
  if (!decade || year > decade.year + 9) return undefined
  if (number === flow.chosen[1].number) return flow
  return { ...flow, chosen: { ...flow.chosen, 1: { number, gan: decade.gan, zhi: decade.zhi } } }
}

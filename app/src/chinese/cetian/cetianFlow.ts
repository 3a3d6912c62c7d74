import type { CetianReply } from '@korvani/contract'
import type { Flow, FlowTableRow } from '../flow/flowRules'
import { pillarText } from '../names'
import { dayAndHourRows, monthName, type ZipingPeriod } from '../ziping/zipingFlow'

/** The rows of the table: ten years, single years and, when wanted, all that is shorter. */
export function cetianRows(
  { da_xian_list, liu_year_list, liu_month_list, qiyun_age }: CetianReply,
  { chosen }: Flow<ZipingPeriod>,
  { birthYear, showsYears, showsAll }: { birthYear: number; showsYears: boolean; showsAll: boolean }
): FlowTableRow<ZipingPeriod>[] {
  const age = (year: number) => year + qiyun_age - 1
  const rows: FlowTableRow<ZipingPeriod>[] = [
    {
      row: 1,
      title: '大限',
      cells: da_xian_list.map(({ year, start, end, gan, zhi }, number) => ({
        entry: { number, gan, zhi },
        lines: [showsYears ? String(year) : `${age(start)}-${age(end)}`, `${pillarText({ gan, zhi })}限`]
      }))
    },
    {
      row: 2,
      title: '流年',
      cells: liu_year_list.map(({ year, gan, zhi }) => ({
        entry: { number: year, gan, zhi },
        lines: [String(year), `${pillarText({ gan, zhi })} ${year + 1 - birthYear}`]
      }))
    }
  ]
  if (!showsAll) return rows
  return [
    ...rows,
    {
      row: 3,
      title: '流月',
      cells: liu_month_list.map((month, index) => ({
        entry: { number: index + 1, gan: month.gan, zhi: month.zhi },
        lines: [monthName(month), pillarText(month)],
        isUnderlined: month.has_leap
      }))
    },
    ...dayAndHourRows(liu_month_list[(chosen[3]?.number ?? 1) - 1]?.day_num)
  ]
}

/**
 * What was chosen on somebody else's chart, told for this one: a year stays, but lies in other ten. Undefined when this
 * life does not have it.
 */
export function fitted(flow: Flow<ZipingPeriod>, { da_xian_list }: CetianReply): Flow<ZipingPeriod> | undefined {
  const year = flow.level >= 2 ? flow.chosen[2]?.number : undefined
  if (year === undefined || !flow.chosen[1]) return flow
  const number = da_xian_list.findLastIndex((decade) => decade.year <= year)
  const decade = da_xian_list[number]
  if (!decade || year > decade.year + 9) return undefined
  if (number === flow.chosen[1].number) return flow
  return { ...flow, chosen: { ...flow.chosen, 1: { number, gan: decade.gan, zhi: decade.zhi } } }
}

import type { ZwdsDecade, ZwdsLiuInput, ZwdsReply } from '@korvani/contract'
import type { ZwdsSettings } from '@/store/chinese'
import type { Flow, FlowTableRow } from '../flow/flowRules'
import { dayAndHourRows, monthRow, plainMonths, yearRow, yearsFrom } from '../flow/periodRows'
import { pillarText } from '../names'

/** The periods to choose from. */
export function flowRows(
  { natal_info, liu_year_list, liu_month_list, bazi_data }: ZwdsReply,
  { level, chosen }: Flow<ZwdsLiuInput>,
  settings: ZwdsSettings
): FlowTableRow<ZwdsLiuInput>[] {
  const decades = natal_info.da_xian_list
  const birthYear = bazi_data.bazi_date.year
  // Who looks at somebody else keeps the year, or the decade, which lies in another one there.
  const chosenDecade =
    level >= 2 && chosen[2]
      ? decadeHolding(decades, chosen[2].number)
      : chosen[1] && (decadeHolding(decades, chosen[1].number) ?? decades[0])
  const years =
    level === 0
      ? liu_year_list.map(({ year }) => year)
      : chosenDecade
        ? yearsFrom(chosenDecade.year, 10)
        : yearsFrom(birthYear, (decades[0]?.year ?? birthYear) - birthYear)

  const rows: FlowTableRow<ZwdsLiuInput>[] = [
    {
      row: 1,
      title: '大限',
      cells: decades.map((decade, index) => {
        const { year, start, end, gan, zhi } = decade
        const number = decade === chosenDecade ? (chosen[1]?.number ?? year) : year
        return {
          entry: { index, number, gan, zhi },
          lines: [settings.daxianNumberType === 1 ? String(year) : `${start}-${end}`, `${pillarText(decade)}限`]
        }
      })
    },
    yearRow(years, birthYear, (number, pillar) => ({ number, ...pillar }))
  ]
  if (settings.chartStyle !== 0 || !settings.showLiuMore) return rows

  const days = level >= 3 ? liu_month_list?.[(chosen[3]?.number ?? 1) - 1]?.day_num : undefined
  return [
    ...rows,
    monthRow(liu_month_list ?? plainMonths, (month, index) => ({
      number: index + 1,
      ...('gan' in month && { gan: month.gan, zhi: month.zhi, is_leap_month: month.is_leap })
    })),
    ...dayAndHourRows(days)
  ]
}

export const decadeHolding = (decades: readonly ZwdsDecade[], year: number) =>
  decades.findLast((decade) => decade.year <= year)

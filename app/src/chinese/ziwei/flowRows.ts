import type { ZwdsDecade, ZwdsLiuInput, ZwdsReply } from '@korvani/contract'
import type { ZwdsSettings } from '@/store/chinese'
import type { Flow, FlowTableRow } from '../flow/flowRules'
import { ganNames, lunarDayNames, lunarMonthNames, pillarText, zhiNames } from '../names'

/**
 * The periods to choose from. The years follow from the chosen decade at once, whatever answer is still on its way, so that
 * no tap can meet those of another one.
 */
export function flowRows(
  { natal_info, liu_year_list, liu_month_list, bazi_data }: ZwdsReply,
  { level, chosen }: Flow<ZwdsLiuInput>,
  settings: ZwdsSettings
): FlowTableRow<ZwdsLiuInput>[] {
  const decades = natal_info.da_xian_list
  const birthYear = bazi_data.bazi_date.year
  // Who looks at somebody else keeps the period, which lies in another decade there.
  const chosenDecade = chosen[1] && (decadeHolding(decades, chosen[1].number) ?? decades[0])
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
    {
      row: 2,
      title: '流年',
      cells: years.map((year) => {
        const pillar = { gan: (year + 6) % 10, zhi: (year + 8) % 12 }
        return {
          entry: { number: year, ...pillar },
          lines: [String(year), `${pillarText(pillar)} ${year - birthYear + 1}`]
        }
      })
    }
  ]
  if (settings.chartStyle !== 0 || !settings.showLiuMore) return rows

  const dayCount = (level >= 3 && liu_month_list?.[(chosen[3]?.number ?? 1) - 1]?.day_num) || 30
  return [
    ...rows,
    {
      row: 3,
      title: '流月',
      cells: lunarMonthNames.map((name, index) => {
        const month = liu_month_list?.[index]
        return {
          entry: { number: index + 1, ...(month && { gan: month.gan, zhi: month.zhi, is_leap_month: month.is_leap }) },
          lines: [`${month?.is_leap ? '闰' : ''}${name}月`, month && `${ganNames[month.gan]}${zhiNames[month.zhi]}`],
          isUnderlined: month?.has_leap ?? false
        }
      })
    },
    {
      row: 4,
      title: '流日',
      cells: lunarDayNames.slice(0, dayCount).map((name, index) => ({ entry: { number: index + 1 }, lines: [name] }))
    },
    {
      row: 5,
      title: '流时',
      cells: zhiNames.map((name, index) => ({ entry: { number: index + 1 }, lines: [`${name}时`] }))
    }
  ]
}

export const decadeHolding = (decades: readonly ZwdsDecade[], year: number) =>
  decades.findLast((decade) => decade.year <= year)

const yearsFrom = (first: number, count: number) =>
  Array.from({ length: Math.max(0, count) }, (_, index) => first + index)

import { clockTime } from '../../sky/moment'
import { branchNames, mod, pillarName, pillarOf } from '../cycle'
import { numberedMonths, type LunarMonth } from '../lunarMonths'
import type { Periods } from '../periods'

export interface FlowWish {
  liu_type: number
  daxian_index: number
  year_index: number
  year?: number | undefined
  month?: number | undefined
  day?: number | undefined
  hour?: number | undefined
  liu_month_leap_type: number
}

/**
 * The periods that can be chosen from where the user stands, and the pillar of the one that is chosen. All is told from
 * this birth alone: what was chosen on somebody else's chart may not be there, then the next to it counts.
 */
export function flowOf(birthYear: number, { list }: Periods, wish: FlowWish) {
  const level = wish.liu_type
  const decade = level === -1 ? undefined : list[Math.min(wish.daxian_index, list.length - 1)]
  const [firstYear, count] = decade
    ? [decade.year, 10]
    : [birthYear, Math.max(1, (list[0]?.year ?? birthYear) - birthYear)]
  const years = Array.from({ length: count }, (_, index) => firstYear + index)
  const chosen = level >= 2 ? (years[wish.year_index] ?? years.find((one) => one === wish.year)) : undefined
  const year = chosen ?? firstYear
  const months = numberedMonths(year, wish.liu_month_leap_type === 1)
  const month = months[(wish.month ?? 1) - 1] ?? months[0]
  if (!month) throw new Error(`No months in ${year}`)

  const decadeName = pillarName(decade?.pillar ?? 0)
  const span = count > 1 ? `${firstYear}-${firstYear + count - 1}年` : `${firstYear}年`
  const choices: Record<number, ToldPeriod> = {
    [-1]: { told: `小运 ${span}` },
    1: { pillar: decade?.pillar, told: `大运 ${decadeName} ${span}` },
    ...flowingPillars(year, month, wish.day, (wish.hour ?? 1) - 1)
  }
  const { pillar, told } = choices[level] ?? { told: '' }
  return { years, months, pillar, told }
}

interface ToldPeriod {
  pillar?: number | undefined
  told: string
}

/** A year (2), a month in it (3), a day (4) and a double hour (5), with what is said of each. */
export function flowingPillars(year: number, month: LunarMonth, dayOfMonth = 1, hour = 0) {
  const day = month.firstDay + Math.min(dayOfMonth, month.day_num) - 1
  const pillars = {
    year: mod(year - 4, 60),
    month: pillarOf(month),
    day: mod(day + 49, 60),
    hour: pillarOf({ gan: mod(2 * mod(day + 49, 5) + hour, 10), zhi: hour })
  }
  const dateOf = (noon: number) => clockTime(noon, 0).split(' ')[0] ?? ''
  return {
    2: { pillar: pillars.year, told: `流年 ${pillarName(pillars.year)} ${year}年` },
    3: { pillar: pillars.month, told: `流月 ${pillarName(pillars.month)} ${dateOf(month.firstDay)}起` },
    4: { pillar: pillars.day, told: `流日 ${pillarName(pillars.day)} ${dateOf(day)}` },
    5: { pillar: pillars.hour, told: `流时 ${pillarName(pillars.hour)} ${dateOf(day)} ${branchNames[hour] ?? ''}时` }
  }
}

import { LunarYear } from 'lunar-typescript'
import type { ZwdsDecade, ZwdsMonth, ZwdsYear } from '@korvani/contract'
import { mod, stemInYear } from '../cycle'
import type { Natal } from './natal'

/** Twelve, one a palace, from that of life on. */
export const decadesOf = ({ year, stem, life, bureau, direction }: Natal): ZwdsDecade[] =>
  Array.from({ length: 12 }, (_, index) => {
    const zhi = mod(life + direction * index, 12)
    const start = bureau + 10 * index
    return { year: year + start - 1, start, end: start + 9, gan: stemInYear(stem, zhi), zhi }
  })

export const yearOf = (year: number, { year: birthYear }: Natal): ZwdsYear => ({
  year,
  gan: mod(year - 4, 10),
  zhi: mod(year - 4, 12),
  age: year - birthYear + 1
})

/** Ten years, or those before the first decade. */
export function yearsOf(decade: ZwdsDecade | undefined, natal: Natal): ZwdsYear[] {
  const [first, count] = decade ? [decade.year, 10] : [natal.year, natal.bureau - 1]
  return Array.from({ length: count }, (_, index) => yearOf(first + index, natal))
}

/** Of a month that the year has twice, the plain one or the leap one. */
export function monthsOf(year: number, takesLeap: boolean): ZwdsMonth[] {
  const months = LunarYear.fromYear(year).getMonthsInYear()
  return Array.from({ length: 12 }, (_, index) => {
    const month = index + 1
    const zhi = mod(index + 2, 12)
    const has_leap = months.some((one) => one.getMonth() === -month)
    const is_leap = takesLeap && has_leap
    const day_num = lunarMonth(year, { month, is_leap })?.getDayCount() ?? 30
    return { month, is_leap, has_leap, gan: stemInYear(mod(year - 4, 10), zhi), zhi, day_num }
  })
}

/** As the Julian day at noon. */
export const firstDayOf = (year: number, month: ZwdsMonth) => lunarMonth(year, month)?.getFirstJulianDay() ?? 0

const lunarMonth = (year: number, { month, is_leap }: Pick<ZwdsMonth, 'month' | 'is_leap'>) =>
  LunarYear.fromYear(year).getMonth(is_leap ? -month : month)

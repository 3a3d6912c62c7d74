import type { SolarDay } from '@korvani/contract'
import { clockTime } from '../sky/moment'
import type { ChineseMoment } from './chineseMoment'
import { mod } from './cycle'
import type { ChineseBirth } from './request'
import { termMoment } from './solarTerms'

/** The decades of a life by its four pillars. */
export interface Periods {
  /** 1 forward through the pillars, -1 back. */
  direction: 1 | -1
  /** When the first begins. */
  start: SolarDay
  list: { year: number; pillar: number }[]
}

/**
 * Men born in yang years and women born in yin years go forward. From birth to the opening of the next month, or back
 * to that of their own, three days are a year of life: so long it takes until the first decade begins.
 */
export function periodsOf(birth: ChineseBirth, { pillars, instant, term }: ChineseMoment, jieqiType: number): Periods {
  const direction = (pillars.year_zhu % 2 === 0) === birth.isMale ? 1 : -1
  const opening = 2 * Math.floor(term / 2)
  const border =
    direction === 1
      ? termMoment(instant, (opening + 2) % 24, 'after', jieqiType)
      : termMoment(instant, opening, 'before', jieqiType)
  const start = addLife(clockTime(instant, birth.clock), Math.abs(border - instant) * 1440)
  return {
    direction,
    start,
    list: Array.from({ length: 10 }, (_, index) => ({
      year: start.year + 10 * index,
      pillar: mod(pillars.month_zhu + direction * (index + 1), 60)
    }))
  }
}

/** The minor period of a nominal age, which is 1 in the year of birth. */
export const minorPeriod = ({ pillars }: ChineseMoment, { direction }: Periods, age: number) =>
  mod(pillars.hour_zhu + direction * age, 60)

/** 4320 minutes of the sky are a year, 360 a month, 12 a day and each two hours. */
function addLife(birth: string, minutes: number): SolarDay {
  const [year = 0, month = 1, day = 1, hour = 0, minute = 0] = birth.split(/\D/).map(Number)
  const months = month - 1 + Math.floor((minutes % 4320) / 360)
  const first = new Date(0)
  first.setUTCFullYear(year + Math.floor(minutes / 4320) + Math.floor(months / 12), months % 12, 1)
  const last = new Date(first)
  last.setUTCMonth(last.getUTCMonth() + 1, 0)
  first.setUTCDate(Math.min(day, last.getUTCDate()) + Math.floor((minutes % 360) / 12))
  first.setUTCHours(hour, minute + Math.floor(120 * (minutes % 12)))
  return { year: first.getUTCFullYear(), month: first.getUTCMonth() + 1, day: first.getUTCDate() }
}

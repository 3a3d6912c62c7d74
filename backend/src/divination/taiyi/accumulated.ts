import { dayPillar } from '../../chinese/cycle'
import { Refusal } from '../../core/handlers'
import type { AskedMoment } from '../moment'

export interface Count {
  /** How many years, months … have passed since the epoch, this one included. */
  number: number
  isYin: boolean
  /** The branch that rules: that of what is counted. */
  branch: number
}

/** Of the years, by book. */
const yearEpochs = [10153917, 1936557, 10154193, 10153917]
/** The days before 19 June 1900. They go round with the pillars. */
const dayEpoch = { before: 708010920, date: 2415190 }
/** The days before 21 December 1900, from which double hours are counted, by book. */
const hourEpoch = { before: [708011105, 697857188, 697857188, 708011105], date: 2415375 }

/**
 * Counts 0 years, 1 months, 2 days, 3 double hours or 4 minutes since the epoch of a book. No book tells how minutes are
 * counted, nor what 太乙局 begins days and hours with: minutes go on from the double hour, and 太乙局 has the epochs of
 * the first book.
 */
export function countOf(moment: AskedMoment, unit: number, book: number): Count {
  const { lunar, pillars, term } = moment
  const years = (yearEpochs[book] ?? 0) + lunar.year
  const isYin = term >= summerSolstice && term < winterSolstice
  switch (unit) {
    case 0:
      return { number: years, isYin: false, branch: (lunar.year + 8) % 12 }
    case 1:
      return { number: (years - 1) * 12 + 2 + lunar.conventional_month, isYin: false, branch: pillars.month_zhu % 12 }
    case 2:
      return {
        number: dayEpoch.before + countedDate(moment) - dayEpoch.date,
        isYin: false,
        branch: pillars.day_zhu % 12
      }
    case 3:
      return { number: hoursSinceEpoch(moment, book), isYin, branch: pillars.hour_zhu % 12 }
    default:
      return {
        number: (hoursSinceEpoch(moment, book) - 1) * 120 + minutesOfHour(moment) + 1,
        isYin,
        branch: pillars.hour_zhu % 12
      }
  }
}

const summerSolstice = 9
const winterSolstice = 21

/** From 23:00 on the next one, if the day has changed by then. */
const countedDate = ({ date, pillars }: AskedMoment) => (dayPillar(date) === pillars.day_zhu ? date : date + 1)

/** The hour from 23:00 on follows the last one, whichever day it is counted to. */
function hoursSinceEpoch({ date, solar }: AskedMoment, book: number) {
  const days = (hourEpoch.before[book] ?? 0) + date - hourEpoch.date
  return (days - 1) * 12 + Math.floor((solar.hour + 1) / 2) + 1 - (book === 1 ? 12 : 0)
}

const minutesOfHour = ({ solar }: AskedMoment) => ((solar.hour + 1) % 2) * 60 + solar.minute

/** A number that somebody has worked out. */
export function givenCount(number: number, dunType: number): Count {
  if (!number) throw new Refusal('请输入数字')
  return { number, isYin: dunType === 1, branch: (number - 1) % 12 }
}

import { daysBetween } from '@/platform/dates'
import { decennialDayNumberPerYearTypeArr } from './options'

// Signs count from 1 for Aries.

/** A period of any level. */
export interface ReleasingPeriod {
  sign: number
  /** Within the period above: 2 the loosing of the bond, 3 the opposite sign, 4 the tenth, 5 the first sign again. */
  type: 1 | 2 | 3 | 4 | 5
  secondsLevel: number
  /** From birth to its start. */
  secondsPast: number
}

/** The years of each sign, from Aries on. */
const signYears = [15, 8, 20, 25, 19, 20, 8, 15, 12, 27, 30, 12]
const yearsOf = (sign: number) => signYears[sign - 1] ?? 0

const signsFrom = (first: number) => signYears.map((_, index) => ((first - 1 + index) % 12) + 1)

/** The days of a year; a type that is unknown stands for 0. */
const daysOfYear = (yearType: number) => decennialDayNumberPerYearTypeArr[yearType]?.num ?? 360

const secondsOfYear = (yearType: number) => 86400 * daysOfYear(yearType)

/** The periods of the first level that begin within a hundred years. */
export function zodiacalReleasingLevel1(startSign: number, yearType = 0) {
  const year = secondsOfYear(yearType)
  let end = 0
  return signsFrom(startSign)
    .map((sign): ReleasingPeriod => {
      const [secondsPast, secondsLevel] = [end, yearsOf(sign) * year]
      end += secondsLevel
      return { sign, type: 1, secondsLevel, secondsPast }
    })
    .filter(({ secondsPast }) => secondsPast <= 100 * year)
}

/** What sets a step apart, counted from the start of the period above. */
const stepTypes: Readonly<Record<number, ReleasingPeriod['type']>> = { 6: 3, 9: 4, 12: 2, 15: 4, 18: 5 }

/** The parts of a period, which are of this level. Each level counts a twelfth of the time for a year. */
export function zodiacalReleasingSubLevel(above: Omit<ReleasingPeriod, 'type'>, level: number, yearType = 0) {
  const unit = secondsOfYear(yearType) / 12 ** (level - 1)
  const periods: ReleasingPeriod[] = []
  let rest = above.secondsLevel
  for (const [step, sign] of [...signsFrom(above.sign), ...signsFrom(above.sign + 6)].entries()) {
    if (rest <= 0) break
    const secondsLevel = Math.min(rest, yearsOf(sign) * unit)
    const secondsPast = above.secondsPast + above.secondsLevel - rest
    periods.push({ sign, type: stepTypes[step] ?? 1, secondsLevel, secondsPast })
    rest -= secondsLevel
  }
  return periods
}

/** The parts of these periods that begin within a hundred years, each with the sign above it. */
export const zodiacalReleasingLevel2 = (startSign: number, yearType = 0) =>
  zodiacalReleasingLevel1(startSign, yearType)
    .flatMap((above) =>
      zodiacalReleasingSubLevel(above, 2, yearType).map((part) => ({ ...part, signAbove: above.sign }))
    )
    .filter(({ secondsPast }) => secondsPast <= 100 * secondsOfYear(yearType))

/** How old somebody is, in seconds. */
export const secondOfLife = (birth: string, moment: string) => Math.round(86_400 * daysBetween(birth, moment))

/**
 * The periods of the upper two levels as a wheel of signs shows them: of each sign the one that holds this second of a life,
 * or else the nearest. Those of the second level are parts of the one that is running. Before the birth, and after the last
 * period that is reckoned, none is.
 */
export function releasingAround(startSign: number, second: number, yearType = 0) {
  const isRunning = ({ secondsPast, secondsLevel }: ReleasingPeriod) =>
    secondsPast <= second && second < secondsPast + secondsLevel
  const distance = (period: ReleasingPeriod) =>
    isRunning(period)
      ? -1
      : Math.min(...[0, period.secondsLevel].map((length) => Math.abs(period.secondsPast + length - second)))

  const majors = zodiacalReleasingLevel1(startSign, yearType)
  const major = majors.find(isRunning)
  const minors = major ? zodiacalReleasingSubLevel(major, 2, yearType) : []
  const nearest = (sign: number, periods: readonly ReleasingPeriod[]) =>
    periods.filter((period) => period.sign === sign).sort((one, other) => distance(one) - distance(other))[0]
  return {
    major,
    minor: minors.find(isRunning),
    majorOf: (sign: number) => nearest(sign, majors),
    minorOf: (sign: number) => nearest(sign, minors)
  }
}

import { addDateAndFormat } from '@/platform/dates'

/** A stretch of life that belongs to one planet, or in the Kalachakra to one sign. */
export interface DasaPeriod {
  /** A point key, or a sign: "Aries". */
  hostName: string
  /** Its place in the cycle of its dasa; of a sign, 0 for Aries. */
  hostIndex: number
  /** That of the lord who ruled at birth, from whom relations are counted. */
  startIndex: number
  /** The whole length, also where some of it lies before birth; in the Kalachakra only what birth has left of it. */
  yearNum: number
  /** How many of these years had passed at birth. */
  elapsed: number
  /** By the clock of the birth, yyyy-MM-dd HH:mm:ss. Each begins when the one before ends. */
  datetimeStart: string
  datetimeEnd: string
  /** Where the signs within it begin in the long sequence of the Kalachakra. */
  sequenceStart?: number
}

/** A moment that many years later; what is left of a second is dropped. */
export function addDasaYears(start: string, years: number, daysPerYear: number) {
  const days = years * daysPerYear
  const whole = Math.trunc(days)
  return addDateAndFormat({ date: start, addDay: whole, addSecond: Math.trunc(24 * (days - whole) * 3600) })
}

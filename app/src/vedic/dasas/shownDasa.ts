import { yearsBetween } from '@/platform/dates'
import { taraOf } from '../points'
import type { Dasa } from './dasas'
import type { DasaPeriod } from './periods'

/** The periods of somebody's life, and how they are to be read. Moments are those of the clock of the birth. */
export interface ShownDasa extends Dasa {
  birth: string
  now: string
  daysPerYear: number
  ofSigns: boolean
  /** The language in which lords tell how they stand towards the one of the birth; without it they don't. */
  relations?: number
}

export const isRunning = ({ datetimeStart, datetimeEnd }: DasaPeriod, { now }: ShownDasa) =>
  datetimeStart <= now && now < datetimeEnd

export const relationOf = ({ hostIndex, startIndex }: DasaPeriod, { relations }: ShownDasa) =>
  relations === undefined ? '' : taraOf(hostIndex, startIndex, relations)

/** 3.5; whole years go without a decimal. */
export const ageAt = (moment: string, { birth, daysPerYear }: ShownDasa) =>
  String(Math.round(10 * Math.max(0, yearsBetween(birth, moment, daysPerYear))) / 10)

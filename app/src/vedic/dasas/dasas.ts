import { kalachakraLife, kalachakraWithin } from './kalachakra'
import { ashtottari, lifeOf, vimsottari, within, yogini } from './lordCycles'
import type { DasaPeriod } from './periods'

/** A life in periods, each of which opens into shorter ones as often as one likes. */
export interface Dasa {
  periods: DasaPeriod[]
  within: (period: DasaPeriod) => DasaPeriod[]
}

interface DasaChoice {
  /** 0 Vimsottari, 1 Ashtottari, 2 Yogini, 3 Kalachakra. */
  dasaType: number
  /** For the Kalachakra, 0 to 6. */
  kalachakraMethod: number
  daysPerYear: number
}

/** From the longitude of the point that starts it, and the birth by its clock: yyyy-MM-dd HH:mm:ss. */
export function dasaOf(lng: number, birth: string, { dasaType, kalachakraMethod, daysPerYear }: DasaChoice): Dasa {
  if (dasaType === 3) {
    return {
      periods: kalachakraLife(lng, birth, daysPerYear, kalachakraMethod),
      within: (period) => kalachakraWithin(period, daysPerYear, kalachakraMethod)
    }
  }
  const cycle = [vimsottari, ashtottari, yogini][dasaType] ?? vimsottari
  return {
    periods: lifeOf(cycle, lng, birth, daysPerYear),
    within: (period) => within(cycle, period, daysPerYear)
  }
}

/** Days of a dasa year, by `dasaDayNumberPerYearType` of the settings. */
export const dasaYears = [365.256364, 360]

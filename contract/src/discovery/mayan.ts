import type { CoChartBirth } from '../western/chartBodies'
import type { BornBody } from './shared'

// The Mayan count of 260 days. Each day is a kin with a tone, 1 to 13, and a seal (`totem`), 1 to 20.

export interface MayanSeal {
  kin: number
  totem: number
}

export interface MayanKin extends MayanSeal {
  tone: number
}

/** A place of a reading. */
export interface MayanMark extends MayanSeal {
  /** In short; of the main kin what its seal is, else what the place is. */
  desc: string
  totem_desc: string
}

export interface MayanReading {
  main: MayanMark & {
    tone: number
    /** The tone in a few words. */
    more: string
    tone_desc: string
  }
  guide: MayanMark
  support: MayanMark
  challenge: MayanMark
  push: MayanMark
  god: MayanMark
  /** Those of the date. Pairs have none, nor has 25 July, the day out of time. */
  pis?: MayanMark
  equivalent?: MayanMark
  wall_spell: { desc: string; list: (MayanKin & { name: string; desc: string })[] }
}

/** What the reader is told before anything else, where a server has a notice of its own. */
interface Noticed {
  tip?: string
}

/** What the seal of B is to that of A; with `GuideB` A is the guide. */
export type MayanRelation = 'Support' | 'Challenge' | 'Push' | 'GuideA' | 'GuideB'

export interface MayanDay {
  solar_date: { year: number; month: number; day: number }
  /** In the thirteen months of 28 days; 25 July has the month 0. */
  lunar_date: { month: number; day: number }
  kin: MayanKin
  pis?: MayanSeal
}

export interface MayanApi {
  '/Mayan/Natal': { body: BornBody & { lat: number; lng: number }; data: MayanReading & Noticed }
  /** A first, then B. */
  '/Mayan/Combo': {
    body: { birth_infos: CoChartBirth[] }
    data: { tzolkins: MayanSeal[]; relations: MayanRelation[]; kin_info: MayanReading } & Noticed
  }
  /** Both yyyy-MM-dd HH:mm:ss; the days of both belong to it. */
  '/Mayan/DateList': { body: { start_datetime: string; end_datetime: string }; data: MayanDay[] }
}

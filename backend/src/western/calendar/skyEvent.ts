import type { CalendarEvent } from '@korvani/contract'
import type { Planet } from '../../sky/ephemeris'

/** Something in the sky, wherever it is seen from. */
export interface SkyEvent extends Pick<CalendarEvent, 'type' | 'sub_type' | 'constellation'> {
  /** The Julian day, in universal time. */
  moment: number
  planets: readonly Planet[]
}

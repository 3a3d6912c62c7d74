import { localZoneOffset } from '@/platform/dates'
import type { BirthInfo } from '@/store/birthRecord'

/** The sky of a day, "yyyy-MM-dd", where somebody lives now. The day is that of the user's own clock. */
export const transitOn = (date: string, { latCurrent, lngCurrent }: BirthInfo) => ({
  transit_date: date,
  transit_zone: localZoneOffset(),
  transit_lat: latCurrent,
  transit_lng: lngCurrent
})

import type { FramePoint } from '../frame'
import { clear360 } from '../zodiac'

/**
 * 紫炁, the surplus of Jupiter in the Chinese astrology of seven governors: no body, but a point that goes round the
 * zodiac evenly in 28 years, in which ten leap months fall. Pace and start are those of the Qing calendar, which
 * counts from the midnight after the winter solstice that opened the year 1744. The longitude is the same in every
 * zodiac.
 */
export function ziqi(julianDay: number): FramePoint {
  return { lng: clear360(startLng + speed * (julianDay - start)), lat: 0, speed }
}

/** 2′6.720779″ a day. */
const speed = 126.720779 / 3600
/** 23 December 1743, 0:00 in Beijing, at 17°50′14.53″ of the eighth sign from the solstice. */
const start = 2358033.1667
const startLng = 137.8374

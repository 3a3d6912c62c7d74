import type { FramePoint } from '../frame'
import { clear360 } from '../zodiac'

/**
 * 紫炁, the surplus of Jupiter in the Chinese astrology of seven governors: no body, but a point that goes round the
 * zodiac evenly in 28 years, in which ten leap months fall. The almanac of 1833 and those of today give the same place
 * for it. The longitude is the same in every zodiac.
 */
export function ziqi(julianDay: number): FramePoint {
  return { lng: clear360(startLng + speed * (julianDay - start)), lat: 0, speed }
}

const speed = 360 / 10227.1792
/** 14 March 1975, 0:00 in Beijing. */
const start = 2442485.1667
const startLng = 230.5

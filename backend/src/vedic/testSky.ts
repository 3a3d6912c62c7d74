import type { VedicPointKey } from '@korvani/contract'
import { ofEach, points } from './points'
import type { VedicSky } from './sky'

/** A sky with its points at these longitudes, the others at 0 of Aries. */
export const skyWith = (lngs: Partial<Record<VedicPointKey, number>>, ayanamsa = 0): VedicSky => ({
  moment: {
    instant: 2451545,
    clock: 0,
    place: { lat: 0, lng: 0 },
    isTrueNode: true,
    isTruePosition: false,
    zodiac: { shift: ayanamsa }
  },
  ayanamsa,
  points: ofEach(points, (point) => ({ lng: lngs[point] ?? 0, speed: 1 })),
  mc: 270,
  cusps: [],
  inZodiac: (lng) => lng
})

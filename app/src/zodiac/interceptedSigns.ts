import type { ChartHouse } from '@korvani/contract'

type Cusp = Pick<ChartHouse, 'lng' | 'constellation' | 'degree'>

/** The signs that lie whole between a cusp and the next one, and where each is to be named. */
export function interceptedSignLabels(cusp: Cusp, next: Cusp) {
  const count = ((next.constellation - cusp.constellation + 12) % 12) - 1
  // The first cusp stands at 0, and at 360 as the end of the last house.
  const middle = (cusp.lng + (next.lng || 360)) / 2
  return Array.from({ length: Math.max(0, count) }, (_, index) => ({
    sign: ((cusp.constellation + index) % 12) + 1,
    lng: count === 1 ? middle : cusp.lng - cusp.degree + 30 * (index + 1) + 15
  }))
}

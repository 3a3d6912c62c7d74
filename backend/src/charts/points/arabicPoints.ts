import type { ArabicPointTerm, CustomArabicPoint } from '@korvani/contract'
import type { ChartFrame } from '../frame'
import { arc, clear360, rulers, signOf } from '../zodiac'
import { formulaText, lots, lotText, type Formula, type Lot } from './lots'

export interface ArabicPoint {
  /** Its key, or the name that the user gave to it. */
  name: string
  lng: number
  /** By the user's formula, also where that takes the place of a known point's. */
  isOwn: boolean
  /** How it is calculated, or what the user wrote about it. */
  info: string
}

export type OwnPoint = Formula & Pick<CustomArabicPoint, 'name' | 'desc'>

/**
 * Fortune and the 27 others, then the user's own. A formula under the Chinese name of a known point replaces that
 * point, also where others are measured from it. One that needs what the frame lacks (Chiron before 1800) is left out,
 * and a known point keeps its old formula then.
 */
export function arabicPoints(frame: ChartFrame, own: readonly OwnPoint[] = []): ArabicPoint[] {
  const found = new Map<string, number>()
  const lngOf = (name = '') => found.get(name) ?? frame.points.get(name)?.lng ?? NaN
  const cuspOf = (house: number) => frame.cusps[house - 1] ?? NaN
  const rulerOf = (lng: number) => lngOf(rulers[signOf(lng) - 1])

  function valueOf({ type, name, house, sign, degree }: ArabicPointTerm) {
    switch (type) {
      case 1:
        return lngOf(name)
      case 2:
        return cuspOf(house)
      case 3:
        return rulerOf(cuspOf(house))
      case 4:
        return (sign - 1) * 30 + degree
      case 5:
        return rulerOf(lngOf(name))
    }
  }
  function place({ start, add, minus, is_check, is_shortest_arc }: Formula) {
    const way = valueOf(add) - valueOf(minus)
    if (is_shortest_arc) return clear360(valueOf(start) + Math.abs(arc(0, way)))
    return clear360(valueOf(start) + (is_check && !frame.isDay ? -way : way))
  }
  const placeLot = ({ formula, byNight }: Lot) => place((!frame.isDay && byNight) || formula)

  // Formulas may start from these two, even the one that replaces them.
  found.set('Fortune', placeLot(lots.Fortune)).set('SpiritPoint', placeLot(lots.SpiritPoint))

  const ownByName = new Map(own.map((point) => [point.name, point]))
  const points = knownLots.map(([name, lot, info]): ArabicPoint => {
    const replacement = ownByName.get(lot.name)
    const lng = replacement ? place(replacement) : NaN
    const point =
      replacement && !isNaN(lng) ? ownPoint(replacement, lng, name) : { name, lng: placeLot(lot), isOwn: false, info }
    found.set(name, point.lng)
    return point
  })
  for (const point of own) if (!knownNames.has(point.name)) points.push(ownPoint(point, place(point)))
  return points.filter(({ lng }) => !isNaN(lng))
}

const ownPoint = (point: OwnPoint, lng: number, name = point.name): ArabicPoint => ({
  name,
  lng,
  isOwn: true,
  info: point.desc || formulaText(point)
})

const knownLots = Object.entries<Lot>(lots).map(([key, lot]) => [key, lot, lotText(lot)] as const)
const knownNames: ReadonlySet<string> = new Set(knownLots.map(([, { name }]) => name))

import { houseOf } from '../../charts/houses'
import { signOf } from '../../charts/zodiac'
import { planets } from '../../sky/ephemeris'
import type { Chart } from './chart'

type Point = keyof Chart['points']

/**
 * A chart made by hand, with Aries rising in equal houses. Whatever isn't placed stands alone in the middle of Gemini,
 * the third house. A minus turns a planet back.
 */
export function testChart(lngs: Partial<Record<Point, number>>, isDay = true): Chart {
  const cusps = Array.from({ length: 12 }, (_, house) => house * 30)
  const places = [...planets, 'Asc' as const, 'Fortune' as const, 'Juno' as const].map((point) => {
    const placed = lngs[point] ?? (point === 'Asc' ? 0 : 75)
    const lng = Math.abs(placed)
    return [point, { lng, sign: signOf(lng), house: houseOf(lng, cusps), speed: placed < 0 ? -1 : 1 }]
  })
  return { cusps, isDay, points: Object.fromEntries(places) as Chart['points'] }
}

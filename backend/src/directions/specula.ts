import type { ChartPoint, DoubleChart } from '@korvani/contract'
import { clear360 } from '../charts/zodiac'
import { ascensionalDifference } from './speculum'

/** Tells of each point of both rings how it rises over a latitude. What never rises or sets has nothing to tell. */
export const withSpecula = (chart: DoubleChart, lat: number): DoubleChart => ({
  ...chart,
  planets1: chart.planets1.map((point) => withSpeculum(point, lat)),
  planets2: chart.planets2.map((point) => withSpeculum(point, lat))
})

function withSpeculum(point: ChartPoint, lat: number): ChartPoint {
  const { right_ascension, declination } = point
  const ascension_difference = ascensionalDifference(lat, declination)
  if (isNaN(ascension_difference)) return point
  const oblique_ascension = clear360(right_ascension - ascension_difference)
  return { ...point, placidian_speculum: { right_ascension, ascension_difference, oblique_ascension } }
}

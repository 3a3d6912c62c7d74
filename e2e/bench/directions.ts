import type { PrimaryDirectionsBody } from '@korvani/contract'
import { fixedStarTable } from '../../backend/src/charts/fixedStars/table'
import { lots } from '../../backend/src/charts/points/lots'
import { directionsBody } from '../../backend/src/directions/testBody'
import { askAll, birthsWith } from './answers'
import { median, type Figure } from './figure'

const points = [...directionsBody.promissors, 'Asc', 'Mc']

/** All that the settings offer but the parallels, to all points and cusps: some eight thousand rows. */
const everything: PrimaryDirectionsBody = {
  ...directionsBody,
  promissors: points,
  significators: points,
  aspect_types: [1, 2, 3, 4, 5],
  has_term: true,
  has_fixed_star: true,
  fixed_stars: Object.keys(fixedStarTable),
  has_arabic_prom: true,
  arabic_points: Object.keys(lots),
  has_house_cusp: true
}

export const directionFigures: Figure[] = [
  {
    name: 'all directions of 120 years',
    unit: 'ms',
    runs: 3,
    most: 100,
    async measure({ backend }) {
      const taken: number[] = []
      for (const body of birthsWith(everything, 20)) {
        taken.push((await askAll(backend, '/Astro/PrimaryDirections', [body])).all)
      }
      return median(taken)
    }
  }
]

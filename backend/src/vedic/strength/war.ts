import type { OfVedicPlanets, VedicPlanetKey } from '@korvani/contract'
import { arc } from '../../charts/zodiac'
import { ofEach, planets } from '../points'
import type { VedicSky } from '../sky'

const fighters = ['Mars', 'Mercury', 'Jupiter', 'Venus', 'Saturn'] as const satisfies VedicPlanetKey[]

/**
 * Two planets within a degree fight. The one behind wins, and takes from the other by how much their strengths, as far
 * as they are known, differ.
 */
export function warBetween({ points }: VedicSky, strengthOf: (planet: VedicPlanetKey) => number): OfVedicPlanets {
  const gains = ofEach(planets, () => 0)
  for (const winner of fighters) {
    for (const loser of fighters) {
      const ahead = arc(points[winner].lng, points[loser].lng)
      if (winner === loser || ahead <= 0 || ahead > 1) continue
      const prize = Math.abs(strengthOf(winner) - strengthOf(loser))
      gains[winner] += prize
      gains[loser] -= prize
    }
  }
  return gains
}

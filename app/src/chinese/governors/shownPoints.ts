import type { ZhengyuPlanet } from '@korvani/contract'
import type { ZhengyuSettings } from './store/zhengyu'

const axes = ['Asc', 'Des', 'Mc', 'Ic']
const newPlanets = ['Uranus', 'Neptune', 'Pluto']

/** The governors, and of the other points those that the user wants to see. */
export const shownPoints = <Point extends Pick<ZhengyuPlanet, 'name'>>(
  points: readonly Point[],
  { hasAscMc, hasThree }: Pick<ZhengyuSettings, 'hasAscMc' | 'hasThree'>
) => points.filter(({ name }) => (hasAscMc || !axes.includes(name)) && (hasThree || !newPlanets.includes(name)))

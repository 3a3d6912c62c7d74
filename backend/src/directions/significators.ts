import type { Natal } from './natal'
import { lowerMidheaven, methods, midheaven, type Place } from './places'
import { areAspectsOfPromissor, onlyJoin } from './promissors'
import { conjunction, contraParallel, parallel, raysOf, waysOf } from './rays'
import type { DirectionSettings } from './request'
import { speculum } from './speculum'

/** Where promissors arrive: the place of a point, or one that the point looks at. */
export interface Significator {
  name: string
  aspect: number
  place: Place
}

export function significators(natal: Natal, settings: DirectionSettings): Significator[] {
  const lots = settings.has_arabic_sig ? [...settings.arabic_points, ...natal.ownLots] : []
  const names = new Set([...settings.significators, ...lots, ...(settings.has_house_cusp ? cuspNames : [])])
  return [...names].flatMap((name) => cusp(name, natal, settings) ?? point(name, natal, settings))
}

/** Four of the cusps have names of their own. */
const cuspNames = Array.from({ length: 12 }, (_, index) => {
  const angles: Record<number, string> = { 0: 'Asc', 3: 'Ic', 6: 'Des', 9: 'Mc' }
  return angles[index] ?? `${index + 1}宫头`
})

function cusp(name: string, { sphere }: Natal, { house_system }: DirectionSettings): Significator | undefined {
  const house = cuspNames.indexOf(name)
  if (house < 0) return undefined
  const place = { Mc: midheaven, Ic: lowerMidheaven }[name] ?? methods[house_system].placeAt(sphere, 30 * house)
  return { name, aspect: conjunction, place }
}

function point(name: string, { sphere, points }: Natal, settings: DirectionSettings): Significator[] {
  const place = points.get(name)
  if (!place) return []
  const method = methods[settings.house_system]
  const isMundane = settings.calc_method === 1
  const hasLatitude = isMundane || settings.zodiacal_latitude > 2
  const rules = { hasLatitude, bianchini: settings.bianchini, obliquity: sphere.obliquity }
  const looking = areAspectsOfPromissor(settings) || onlyJoin.has(name) ? [] : settings.aspect_types
  const aspects = [...new Set([conjunction, ...looking])]

  if (isMundane) {
    const position = method.positionOf(sphere, speculum(sphere, place))
    return aspects.flatMap((aspect) =>
      positionsSeenFrom(position, aspect).map((seen) => ({ name, aspect, place: method.placeAt(sphere, seen) }))
    )
  }
  return aspects
    .filter((aspect) => aspect in waysOf)
    .flatMap((aspect) =>
      raysOf(aspect, rules).map((ray) => ({
        name,
        aspect,
        place: method.placeOf(sphere, speculum(sphere, ray.from(place)))
      }))
    )
}

/** Aspects go through the houses; equal distances from the meridian and from the horizon are the parallels. */
function positionsSeenFrom(position: number, aspect: number) {
  if (aspect === parallel) return [540 - position]
  if (aspect === contraParallel) return [360 - position]
  return (waysOf[aspect] ?? []).map((way) => position + way)
}

import type { ChartPoint } from '@korvani/contract'
import type { Settings } from '@/store/settings'
import { normalizeDegrees } from '../circle'
import { singleAspectPlanetArr } from '../points'

// How planets hand on, gather, cut off and hem in each other's light. Only the five major aspects carry light.

/** The places to which a planet throws its rays, from its own on, with the aspect that each stands for. */
const rays = [
  { offset: 0, type: 1 },
  { offset: 60, type: 5 },
  { offset: 90, type: 4 },
  { offset: 120, type: 3 },
  { offset: 180, type: 2 },
  { offset: 240, type: 3 },
  { offset: 270, type: 4 },
  { offset: 300, type: 5 }
]

/** The planets that take part: seven, or all ten. */
const planetsOf = (lightType: number) => singleAspectPlanetArr.slice(0, [7, 10][lightType] ?? 0)

export function lightRelations(points: readonly ChartPoint[], settings: Settings['settingsLight']) {
  const chosen = planetsOf(settings.lightType)
  const taking = chosen.flatMap((planet) => points.find(({ name }) => name === planet) ?? [])
  const planets = points.filter((point) => taking.includes(point)).map((point) => withAspects(point, taking))
  return {
    besieged: planets.flatMap((planet) => besiegersOf(planet, taking, settings.lightSuroundType)),
    translated: planets.flatMap(translations),
    collected: planets
      .filter(({ applying }) => applying.length > 1)
      .map(({ point, applying }) => ({ name: point.name, from: applying.map(({ planet }) => planet) })),
    cut: planets.flatMap(cuttings)
  }
}

type Planet = ReturnType<typeof withAspects>

/** `lead` is how much faster the planet is than the one that it aspects. */
function withAspects(point: ChartPoint, taking: readonly ChartPoint[]) {
  const aspects = point.aspects.flatMap(({ planet, type, direction }) => {
    const other = taking.find(({ name }) => name === planet)
    return other && type <= 5 ? [{ planet, type, direction, lead: point.speed - other.speed }] : []
  })
  return { point, aspects, applying: aspects.filter(({ direction }) => direction === 1) }
}

/** What a planet takes over from a slower one that it leaves, it brings to those that it approaches. */
const translations = ({ point, aspects, applying }: Planet) =>
  aspects
    .filter(({ direction, lead }) => direction === 2 && lead > 0)
    .flatMap(({ planet: from }) => applying.map(({ planet: to }) => ({ name: point.name, from, to })))

/** It would reach a slower planet before a faster one, which thereby loses its aspect, if it gains more on the slower. */
const cuttings = ({ point, applying }: Planet) =>
  applying.flatMap((first, index) =>
    applying.slice(index + 1).flatMap((second) => {
      const [slower, faster] = first.lead > second.lead ? [first, second] : [second, first]
      const cuts = faster.lead < 0 && slower.lead > -faster.lead
      return cuts ? [{ name: point.name, stopping: slower.planet, stopped: faster.planet }] : []
    })
  )

function besiegersOf(planet: Planet, taking: readonly ChartPoint[], surroundType: number) {
  const found = surroundType === 0 ? byOrb(planet) : surroundType === 1 ? byRays(planet, taking) : undefined
  return found?.before.flatMap((before) => found.after.map((after) => ({ point: planet.point, before, after }))) ?? []
}

function byOrb({ aspects }: Planet) {
  const isBefore = ({ direction, lead }: (typeof aspects)[number]) =>
    (direction === 1 && lead >= 0) || (direction === 2 && lead < 0)
  return { before: aspects.filter(isBefore), after: aspects.filter((aspect) => !isBefore(aspect)) }
}

/** Bodies and rays up to five degrees before the planet and after it; one that falls on it counts as both. */
function byRays({ point }: Planet, taking: readonly ChartPoint[]) {
  const near = taking
    .filter((other) => other !== point)
    .flatMap(({ name, lng_origin }) =>
      rays.map(({ offset, type }) => ({
        planet: name,
        type,
        ahead: normalizeDegrees(lng_origin + offset - point.lng_origin)
      }))
    )
  return {
    before: near.filter(({ ahead }) => ahead === 0 || ahead >= 355),
    after: near.filter(({ ahead }) => ahead <= 5)
  }
}

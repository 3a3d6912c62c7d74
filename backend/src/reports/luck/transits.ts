import type { BirthMoment } from '@korvani/contract'
import { arc, clear360, signOf } from '../../charts/zodiac'
import { houses, planets, positions, type Planet } from '../../sky/ephemeris'
import { julianDay } from '../../sky/moment'

/** What a birth chart offers to the planets of the day. The planets beyond Saturn are left out: all of an age share them. */
export type Point = (typeof touched)[number] | 'Asc' | 'Mc'
const touched = ['Sun', 'Moon', 'Mercury', 'Venus', 'Mars', 'Jupiter', 'Saturn'] as const

/** By the ids under which the app knows them. `ease` tells how pleasant each is, from -1 to 1. */
export const aspects = {
  1: { angle: 0, ease: 0.1 },
  2: { angle: 180, ease: -0.6 },
  3: { angle: 120, ease: 0.8 },
  4: { angle: 90, ease: -0.8 },
  5: { angle: 60, ease: 0.6 }
}
export type AspectId = keyof typeof aspects
const aspectIds = [1, 2, 3, 4, 5] as const

/** A moving planet at an angle to a point of the birth chart. */
export interface Meeting {
  planet: Planet
  aspect: AspectId
  point: Point
  /** 1 when exact, 0 at the edge. */
  strength: number
  /** Positive helps, negative strains. */
  tone: number
}

/** One that gets exact within a long time, perhaps more than once. */
export interface DatedMeeting extends Meeting {
  felt: Felt[]
}
export interface Felt {
  from: number
  exact: number
  to: number
}

export interface Transit extends Meeting {
  /** It gets exact on this day, for the first time in a week: planets that turn come back to where they were. */
  isOfTheDay: boolean
}

export interface DaySky {
  moonSign: number
  /** How many days it has been there. */
  moonDays: number
  /** Counted in signs from the rising one, which is 0. */
  moonHouse: number
  /** From the ascendant of the birth chart, against the clock. */
  moonFromAsc: number
  transits: Transit[]
  /** One more each day, and another number for another birth. */
  turn: number
}

/** What the sky of a moment does to a birth chart, the strongest first. */
export function skyOver(birth: BirthMoment, moment: number): DaySky {
  const { natal, asc } = birthPoints(birth)
  const moving = positions(moment, planets)
  /** This one and the six before. */
  const midnights = Array.from({ length: 8 }, (_, ago) => positions(moment + 0.5 - ago, planets))
  const days = midnights.slice(1).map((from, ago) => ({ from, to: midnights[ago] ?? from }))

  const transits = planets.flatMap((planet) => {
    const { orb } = natures[planet]
    return natal.flatMap(([point, { lng }]) => {
      const apart = Math.abs(arc(lng, moving[planet].lng))
      const aspect = aspectIds.find((id) => Math.abs(apart - aspects[id].angle) < orb)
      if (!aspect) return []
      const gap = Math.abs(apart - aspects[aspect].angle)
      const isExact = ({ from, to }: (typeof days)[number]) => meets(lng, aspect, from[planet].lng, to[planet].lng)
      return {
        planet,
        aspect,
        point,
        strength: 1 - gap / orb,
        tone: toneOf(planet, aspect),
        isOfTheDay: days.findLastIndex(isExact) === 0
      }
    })
  })
  const moonSign = signOf(moving.Moon.lng)
  const wasThere = (ago: number) => signOf(positions(moment - ago, ['Moon']).Moon.lng) === moonSign
  return {
    moonSign,
    moonDays: [1, 2].filter(wasThere).length,
    moonHouse: (moonSign - signOf(asc) + 12) % 12,
    moonFromAsc: clear360(moving.Moon.lng - asc),
    transits: transits.sort((a, b) => b.strength - a.strength),
    turn: Math.floor(moment) + Math.floor(asc)
  }
}

/** What meets a birth chart exactly while time goes on from one moment to the next, each meeting once. */
export function meetingsOf(birth: BirthMoment, moments: number[], moving: readonly Planet[]): DatedMeeting[] {
  const { natal } = birthPoints(birth)
  const skies = moments.map((moment) => positions(moment, moving))
  const ways = skies.slice(1).map((to, index) => ({ from: skies[index] ?? to, to }))
  return moving.flatMap((planet) =>
    natal.flatMap(([point, { lng }]) =>
      aspectIds.flatMap((aspect) => {
        const exact = ways.flatMap(({ from, to }, way) =>
          meets(lng, aspect, from[planet].lng, to[planet].lng) ? [way] : []
        )
        if (!exact.length) return []
        const isNear = (look: number) => {
          const sky = skies[look]
          return sky && Math.abs(Math.abs(arc(lng, sky[planet].lng)) - aspects[aspect].angle) < natures[planet].orb
        }
        const felt = exact.map((way) => {
          let [first, last] = [way, way + 1]
          while (isNear(first - 1)) first--
          while (isNear(last + 1)) last++
          return { from: moments[first] ?? 0, exact: moments[way] ?? 0, to: moments[last] ?? 0 }
        })
        return { planet, aspect, point, strength: 1, tone: toneOf(planet, aspect), felt }
      })
    )
  )
}

export function birthPoints(birth: BirthMoment) {
  const moment = julianDay({ ...birth, zone: birth.birth_zone })
  const { asc, mc } = houses(moment, birth)
  const points = { ...positions(moment, touched), Asc: { lng: asc }, Mc: { lng: mc } }
  return { asc, natal: Object.entries(points) as [Point, { lng: number }][] }
}

const toneOf = (planet: Planet, aspect: AspectId) => aspects[aspect].ease + natures[planet].kindness / 2

/** What a planet's meetings come to on its way around a chart, where it passes all but two of the angles twice. */
export function usualTone(planet: Planet) {
  const tones = [1, 2, 3, 3, 4, 4, 5, 5].map((aspect) => toneOf(planet, aspect as AspectId))
  return tones.reduce((sum, tone) => sum + tone) / tones.length
}

/** Whether something gets exact to a point on its way from one longitude to another. */
function meets(point: number, aspect: AspectId, from: number, to: number) {
  const { angle } = aspects[aspect]
  return passes(point + angle, from, to) || passes(point - angle, from, to)
}

/** Whether something on its way from one longitude to another, not far apart, comes over a third. */
function passes(lng: number, from: number, to: number) {
  const before = arc(lng, from)
  return Math.abs(before) < 90 && before >= 0 !== arc(lng, to) >= 0
}

/** `orb` in degrees: the Moon's is half a day's way at its fastest, so that noon speaks for the whole day. */
const natures: Record<Planet, { orb: number; kindness: number }> = {
  Sun: { orb: 1.5, kindness: 0.4 },
  Moon: { orb: 7.7, kindness: 0.3 },
  Mercury: { orb: 1.5, kindness: 0.2 },
  Venus: { orb: 1.5, kindness: 1 },
  Mars: { orb: 1.5, kindness: -0.6 },
  Jupiter: { orb: 1, kindness: 1 },
  Saturn: { orb: 1, kindness: -0.8 },
  Uranus: { orb: 0.8, kindness: -0.2 },
  Neptune: { orb: 0.8, kindness: -0.2 },
  Pluto: { orb: 0.8, kindness: -0.4 }
}

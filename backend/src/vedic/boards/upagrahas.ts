import type { UpagrahaName, VedicPlanetKey } from '@korvani/contract'
import { clear360 } from '../../charts/zodiac'
import { weekday } from '../day'
import { planets } from '../points'
import { ascendantAt, type VedicSky } from '../sky'

interface Upagraha {
  name: UpagrahaName
  lng: number
}

/** Points without a body: what rose in the planets' parts of the day, and what is measured from the Sun. */
export const upagrahas = (sky: VedicSky) => [...risenInParts(sky), ...fromSun(sky.points.Sun.lng)]

/** Whose part of the day, and how far into it. */
const risen: [UpagrahaName, VedicPlanetKey, number][] = [
  ['Gulika', 'Saturn', 0],
  ['Maandi', 'Saturn', 0.5],
  ['Kaala', 'Sun', 0.5],
  ['Mrityu', 'Mars', 0.5],
  ['Artha Praharaka', 'Mercury', 0.5],
  ['Yama Ghantaka', 'Jupiter', 0.5]
]

/** Day and night have eight parts each. The last has no lord. */
function risenInParts(sky: VedicSky): Upagraha[] {
  if (!sky.day) return []
  const { rise, set, nextRise, date, isDay } = sky.day
  const [from, to] = isDay ? [rise, set] : [set, nextRise]
  const first = weekday(date) + (isDay ? 0 : 4)
  return risen.map(([name, lord, share]) => {
    const part = (planets.indexOf(lord) - first + 14) % 7
    return { name, lng: ascendantAt(sky, from + ((to - from) * (part + share)) / 8) }
  })
}

function fromSun(sun: number): Upagraha[] {
  const dhuma = sun + 133 + 1 / 3
  const found: [UpagrahaName, number][] = [
    ['Dhuma', dhuma],
    ['Vyatipata', -dhuma],
    ['Parivesha', 180 - dhuma],
    ['Indrachapa', dhuma - 180],
    ['Upaketu', sun - 30]
  ]
  return found.map(([name, lng]) => ({ name, lng: clear360(lng) }))
}

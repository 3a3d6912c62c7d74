import type { Birth } from '../../charts/kinds/moments'
import { arc } from '../../charts/zodiac'
import { positions, type Planet } from '../../sky/ephemeris'
import { clockDate, julianDay } from '../../sky/moment'
import type { Chart } from './chart'

export type MarriageEvent = keyof ReturnType<typeof targetsOf>

/** The next three times, from the beginning of a year, that the sky knocks where a chart speaks of marriage. */
export function marriageYears(birth: Birth, chart: Chart, from: number) {
  const start = julianDay({ date: `${String(from).padStart(4, '0')}-01-01`, time: '00:00', zone: birth.clock })
  const progressed = (moment: number) => birth.julianDay + (moment - birth.julianDay) / daysOfYear
  const found: { event: MarriageEvent; moment: number }[] = []
  for (const [event, { planet, lng }] of Object.entries(targetsOf(chart))) {
    const when = planet === 'Moon' ? progressed : (moment: number) => moment
    // Jupiter alone comes by three times within twelve years, so nothing later can be among the first three.
    const moment = firstPassage((moment) => arc(lng, positions(when(moment), [planet])[planet].lng), start, 12.2)
    if (moment !== undefined) found.push({ event: event as MarriageEvent, moment })
  }
  return found
    .sort((one, other) => one.moment - other.moment)
    .slice(0, 3)
    .map(({ event, moment }) => ({ event, year: clockDate(moment, birth.clock).year }))
}

function targetsOf({ points: { Asc, Juno, Venus } }: Chart) {
  const target = (planet: Planet, lng: number) => ({ planet, lng })
  const descendant = Asc.lng + 180
  return {
    jupiterDescendant: target('Jupiter', descendant),
    ...(Juno && { jupiterJuno: target('Jupiter', Juno.lng) }),
    jupiterVenus: target('Jupiter', Venus.lng),
    saturnDescendant: target('Saturn', descendant),
    moonDescendant: target('Moon', descendant)
  }
}

const daysOfYear = 365.2422
const step = 10

/** When a way that grows from behind a point to beyond it is nothing: a planet going back over it doesn't count. */
function firstPassage(wayAt: (moment: number) => number, start: number, years: number) {
  let before = wayAt(start)
  for (let moment = start; moment < start + years * daysOfYear; moment += step) {
    const after = wayAt(moment + step)
    if (before < 0 && after >= 0 && after - before < 90) return moment + (step * before) / (before - after)
    before = after
  }
  return undefined
}

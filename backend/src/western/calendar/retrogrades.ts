import { signOf } from '../../charts/zodiac'
import type { Planet } from '../../sky/ephemeris'
import { marksBetween, passages, turns, type Motion } from './search'
import type { SkyEvent } from './skyEvent'

/**
 * A planet turns back and forward again. The stretch that it walks three times is the retrograde's shadow: it enters it
 * where it will turn forward, and has left it where it had turned back.
 */
export function retrogradesOf(planet: Planet, motion: Motion, marks: readonly number[]) {
  const [first = 0, last = 0] = [marks[0], marks.at(-1)]
  const around = marksBetween(first - longestShadow, last + longestShadow, planet === 'Mercury' ? 5 : 10)
  const stations = turns(motion, around)
  const at = (type: 2 | 6, sub_type: number, moment: number): SkyEvent => ({
    moment,
    type,
    sub_type,
    planets: [planet],
    constellation: signOf(motion(moment).lng)
  })
  /** Venus and Mars come by again a year later, which is none of this retrograde's business. */
  const passagesOf = (station: number, after: number, before: number) => {
    const [start, end] = [Math.max(after, first), Math.min(before, last)]
    if (start >= end) return []
    const within = [start, ...marks.filter((mark) => mark > start && mark < end), end]
    return passages(motion, within, [motion(station).lng])
  }

  return stations.flatMap((station, index): SkyEvent[] => {
    const turnsBack = motion(station + 1).speed < 0
    const [before = -Infinity, earlier = -Infinity] = [stations[index - 1], stations[index - 2]]
    const [next = Infinity, later = Infinity] = [stations[index + 1], stations[index + 2]]
    const shadow = turnsBack
      ? passagesOf(station, next, Math.min(later, next + longestShadow))
      : passagesOf(station, Math.max(earlier, before - longestShadow), before)
    return [at(2, turnsBack ? 1 : 2, station), ...shadow.map(({ moment }) => at(6, turnsBack ? 2 : 1, moment))]
  })
}

/** Pluto's, in days. */
const longestShadow = 300

/** What a planet does between two turns of its way: 1 walks back, 2 and 3 the shadow before and after, 4 walks on. */
export interface Phase {
  type: 1 | 2 | 3 | 4
  from: number
  to: number
}

/**
 * The nearest retrograde with its shadows and the free way that is told with it: the one that leads there, or, once the
 * planet is in its shadow, the one behind it. For planets as far as Saturn, whose shadows leave such a way between them.
 */
export function phasesAround(moment: number, planet: Planet, motion: Motion): Phase[] {
  const marks = marksBetween(moment - longestRound, moment + longestRound, 5)
  const events = retrogradesOf(planet, motion, marks)
    .filter((event) => event.moment > moment - longestRound && event.moment < moment + longestRound)
    .sort((a, b) => a.moment - b.moment)
  const phases = events.slice(1).map((end, index): Phase => {
    const { moment: from = NaN, type, sub_type } = events[index] ?? {}
    return { type: type === 2 ? (sub_type === 1 ? 1 : 3) : sub_type === 1 ? 2 : 4, from, to: end.moment }
  })
  const present = phases.findIndex(({ to }) => to > moment)
  const first =
    phases[present]?.type === 4 ? present : phases.findLastIndex(({ type }, at) => type === 2 && at <= present)
  return phases.slice(first, first + 4)
}

/** Mars takes 780 days from one retrograde to the next, give or take a month. */
const longestRound = 900

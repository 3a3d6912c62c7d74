import { texts } from '../../core/texts'
import { aspectReading } from './aspects'
import { nameOf } from './points'

/** What charts other than that of a birth speak of, by the names under which the app knows their kinds. */
interface OtherCharts {
  kinds: Record<string, { of: Subject; lead: string }>
  /** Planets beyond Saturn among themselves, whose readings tell of those who are born with an aspect. */
  slow: Record<Subject, string>
}
type Subject = 'pair' | 'time' | 'deep'
const otherCharts = texts<OtherCharts>('western/other-charts')

/** Readings speak to somebody about his birth. Of another chart this tells first who is meant. */
export const leadOf = (chart = '') => otherCharts().kinds[chart]?.lead

export function aspectReadingIn(chart: string | undefined, one: string, other: string, type: number) {
  const reading = aspectReading(one, other, type)
  const kind = otherCharts().kinds[chart ?? '']
  if (!reading || !kind) return reading
  const areSlow = slowPlanets.has(one) && slowPlanets.has(other)
  const text = areSlow ? otherCharts().slow[kind.of].replace('{planets}', `${nameOf(one)}和${nameOf(other)}`) : reading
  return `${kind.lead}\n${text}`
}
const slowPlanets = new Set(['Uranus', 'Neptune', 'Pluto'])

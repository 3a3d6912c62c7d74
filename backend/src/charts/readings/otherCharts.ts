import type { SignReading } from '@korvani/contract'
import { texts } from '../../core/texts'
import { signNames } from '../zodiac'
import { aspectReading } from './aspects'
import { nameOf, signReading, signText } from './points'

/** What charts other than that of a birth speak of, by the names under which the app knows their kinds. */
interface OtherCharts {
  kinds: Record<string, { of: Subject; lead: string }>
  /** Planets beyond Saturn among themselves, whose readings tell of those who are born with an aspect. */
  slow: Record<Subject, string>
  /** One of them in a sign, which by itself tells of the years in which it was there. */
  slowInSign: Record<Subject, string>
}
/** `birth`: one's own, looked at in another way. */
type Subject = 'pair' | 'time' | 'birth'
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

export function signReadingIn(chart: string | undefined, point: string, sign: number): SignReading | undefined {
  const kind = otherCharts().kinds[chart ?? '']
  const general = signText(sign)
  if (!kind || !general || !slowPlanets.has(point)) return signReading(point, sign)
  const description = otherCharts()
    .slowInSign[kind.of].replace('{planet}', nameOf(point))
    .replace('{sign}', signNames[sign - 1] ?? '')
  return { power: general.power, c_desc: general.bright, c_desc_reverse: general.dark, description }
}
const slowPlanets = new Set(['Uranus', 'Neptune', 'Pluto'])

import type { DirectionReading } from '@korvani/contract'
import { manners, type AspectText } from '../../charts/readings/aspects'
import { nameOf } from '../../charts/readings/points'
import { texts } from '../../core/texts'

/** Joined, easy or hard; nodes are only joined. */
type Meetings = Record<string, Partial<AspectText>>
interface DirectionTexts {
  how: { direction: string; term: string }
  /** By significator and promissor, and the short form for all other significators. */
  points: Record<string, Meetings>
  any: Meetings
  /** By significator and ruler; for the others who is walking, and what the ruler does. */
  terms: Record<string, Record<string, string>>
  walkers: Record<string, string>
  terms_any: Record<string, string>
  /** A planet that comes into its own term. */
  terms_home: Record<string, string>
  /** Who is met in a term, by its ruler. */
  guests: Record<string, Record<string, string>>
}
const directionTexts = texts<DirectionTexts>('western/directions')

type Sections = DirectionReading['list']

/** A text that is missing stays empty, and the app says so. */
export function meetingReading(title: string, significator: string, promissor: string, aspect: number): Sections {
  const { points, any, how } = directionTexts()
  const manner = manners[aspect - 1]
  const meeting = points[significator]?.[promissor] ?? any[promissor]
  return [
    { title, list: [{ content: (manner && meeting?.[manner]) ?? '' }] },
    { title: '这个日子怎么看', list: [{ content: how.direction }] }
  ]
}

export function termReading(title: string, significator: string, ruler: string): Sections {
  const { terms, terms_any, terms_home, guests, how } = directionTexts()
  const walk =
    significator === ruler ? terms_home[ruler] : [walkerOf(significator), terms_any[ruler]].filter(Boolean).join('')
  const met = Object.entries(guests[ruler] ?? {}).filter(([guest]) => guest !== significator)
  const sections = [
    { title, list: [{ content: terms[significator]?.[ruler] ?? walk ?? '' }] },
    { title: '走进新的界', list: [{ content: how.term }] },
    { title: '途中遇见谁', list: met.map(([guest, content]) => ({ sub_title: nameOf(guest), content })) }
  ]
  return sections.filter(({ list }) => list.length)
}

function walkerOf(significator: string) {
  const { walkers } = directionTexts()
  const isCusp = significator.endsWith('宫头') || significator === 'Ic' || significator === 'Des'
  return walkers[significator] ?? walkers[isCusp ? 'house' : 'lot']
}

import type { LuckBirth, LuckReading, LuckWord } from '@korvani/contract'
import { clear360, signOf } from '../../charts/zodiac'
import { texts } from '../../core/texts'
import { positions, type Planet } from '../../sky/ephemeris'
import { clockDate, julianDay } from '../../sky/moment'
import { openingOf, toneOf, transitHouses, type Tone } from './dayWords'
import { figures, force, luckyItems, shareFor, type Share } from './reading'
import { birthPoints, meetingsOf, usualTone, type DatedMeeting } from './transits'
import { transitText, transitTitle, type Area } from './words'

type Field = 'love' | 'career' | 'wealth' | 'other'
type Card = [brief: string, content: string]
/** What fits the figure of a field in so long a time. */
const seasonTexts = texts<Record<Span['kind'], Record<Field, Record<Tone, Card[]>>>>('western/seasons')

interface Span {
  kind: 'month' | 'year'
  /** From its first day to the next one's, as "yyyy-MM-dd". */
  from: string
  to: string
  /** The planets whose houses tell what it is about. The first sets the tune. */
  leaders: readonly [Planet, ...Planet[]]
  /** Those that meet a birth chart often enough in it, and not so often that it would say nothing. */
  moving: readonly Planet[]
  /** In days: none of them goes far in it. */
  step: number
  calmed: number
}

export function monthOf(date: string): Span {
  const [year = 0, month = 0] = date.split('-').map(Number)
  const next = month === 12 ? firstOf(year + 1, 1) : firstOf(year, month + 1)
  return {
    kind: 'month',
    from: firstOf(year, month),
    to: next,
    leaders: ['Sun', 'Mars'],
    moving: ['Sun', 'Mercury', 'Venus', 'Mars', 'Jupiter', 'Saturn'],
    step: 1,
    calmed: 2.6
  }
}

export function yearOf(date: string): Span {
  const year = Number(date.split('-')[0])
  return {
    kind: 'year',
    from: firstOf(year, 1),
    to: firstOf(year + 1, 1),
    leaders: ['Jupiter', 'Saturn'],
    moving: ['Jupiter', 'Saturn', 'Uranus', 'Neptune', 'Pluto'],
    step: 5,
    calmed: 1.8
  }
}

const firstOf = (year: number, month: number) => `${String(year).padStart(4, '0')}-${String(month).padStart(2, '0')}-01`

/** Tells a month or a year from what gets exact in it: longer lasting than a day's words, and another text for each field. */
export function readSpan(birth: LuckBirth, span: Span, zone: number): LuckReading {
  const [begins, ends] = [span.from, span.to].map((date) => julianDay({ date, time: '00:00', zone })) as [
    number,
    number
  ]
  const steps = Math.ceil((ends - begins) / span.step)
  const moments = Array.from({ length: steps + 1 }, (_, index) => Math.min(begins + index * span.step, ends))
  const meetings = meetingsOf(birth, moments, span.moving)
  const share = shareFor()
  // In so long a time each planet brings some of everything: what counts is how much better or worse than usual.
  const unusual = meetings.map((meeting) => ({ ...meeting, tone: meeting.tone - usualTone(meeting.planet) }))
  const indexes = figures(unusual, share, span.calmed)

  const { asc } = birthPoints(birth)
  const middle = positions((begins + ends) / 2, span.leaders)
  const houseOf = (planet: Planet) => (signOf(middle[planet].lng) - signOf(asc) + 12) % 12
  const [leader] = span.leaders
  const [year = 0, month = 0] = span.from.split('-').map(Number)
  const turn = (span.kind === 'year' ? year : year * 12 + month) + Math.floor(asc)

  const told = new Set<string>()
  const event = (area: Area, tone: Tone) => {
    const meeting = telling(meetings, area, tone, share, told)
    if (!meeting) return undefined
    told.add(transitTitle(meeting)).add(transitText(meeting))
    const { month, day } = clockDate(meeting.moment, zone)
    return `${span.kind === 'year' ? `${month}月` : `${day}日`}前后，${transitText(meeting)}`
  }
  /** Money has houses of its own: whoever walks through the second or the eighth has something to say about it. */
  const guestOfMoney = () => {
    const skies = positions((begins + ends) / 2, span.moving)
    const houses = span.moving
      .filter((planet) => !span.leaders.includes(planet))
      .map((planet) => ({ planet, house: (signOf(skies[planet].lng) - signOf(asc) + 12) % 12 }))
    const guest = houses.find(({ house }) => house === 1) ?? houses.find(({ house }) => house === 7)
    return guest && transitHouses()[guest.planet][guest.house]
  }
  const word = (field: Field, index: number): LuckWord => {
    const tone = toneOf(index)
    const ways = seasonTexts()[span.kind][field][tone]
    const [brief, content] = ways[turn % ways.length] ?? ['', '']
    const more = field === 'wealth' ? guestOfMoney() : event(field === 'other' ? 'socialization' : field, tone)
    return { brief, content: [content, more].filter(Boolean).join('\n') }
  }
  return {
    info_indexes: indexes,
    luck_items: luckyItems(meetings, {
      house: houseOf(leader),
      stay: 0,
      fromAsc: clear360(middle[leader].lng - asc),
      turn
    }),
    info_words: {
      total: {
        content: [
          openingOf(indexes.total, turn),
          ...span.leaders.map((planet) => transitHouses()[planet][houseOf(planet)])
        ].join('')
      },
      love: word('love', indexes.love),
      career: word('career', indexes.career),
      wealth: word('wealth', indexes.wealth),
      other: word('other', (indexes.health + indexes.study + indexes.socialization) / 3)
    }
  }
}

/** What says most about a field of life, in the tone of its figure, and has not been told yet. */
function telling(meetings: DatedMeeting[], area: Area, tone: Tone, share: Share, told: ReadonlySet<string>) {
  const fits = ({ tone: own }: DatedMeeting) => tone === 'even' || own > 0 === (tone === 'easy')
  const weight = (meeting: DatedMeeting) => share(area, meeting) * force(meeting) + (fits(meeting) ? 10 : 0)
  return meetings
    .filter((meeting) => !told.has(transitTitle(meeting)) && !told.has(transitText(meeting)))
    .sort((a, b) => weight(b) - weight(a))[0]
}

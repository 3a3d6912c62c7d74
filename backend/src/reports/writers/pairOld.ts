import type { PairReportCard, ReportBirth, ReportContent, ReportSection } from '@korvani/contract'
import { houseOf } from '../../charts/houses'
import { texts } from '../../core/texts'
import { planets } from '../../sky/ephemeris'
import { birthChart, birthOf, classical, elementOf, elements, type Chart, type Element } from './chart'
import { fill, numeral } from './words'

const cardNames = ['rooms', 'moon', 'mars', 'missing', 'age'] as const

interface PairOld {
  desc: string
  titles: Record<(typeof cardNames)[number] | 'room' | 'guestMoon' | 'guestSaturn', string>
  lead: string
  room: string[]
  /** "first's element-second's element" */
  moon: Record<string, string>
  mars: Record<string, string>
  missing: Record<Element | 'none', string>
  age: Record<'near' | 'some' | 'far' | 'generation', string>
  ending: string
}
const pairOld = texts<PairOld>('reports/pair-old')
/** What {a}'s planet does in a house of {b}. */
const guests = texts<Record<'Moon' | 'Saturn', string[]>>('western/synastry-houses')

/** How two people get on day by day: “你” is the first of them, “对方” the second. */
export function oldPairReport(births: [ReportBirth, ReportBirth]): ReportContent {
  const text = pairOld()
  const { titles } = text
  const moments = births.map(birthOf)
  const [you, they] = [birthChart(birthOf(births[0])), birthChart(birthOf(births[1]))]
  const elementsOf = (point: 'Moon' | 'Mars') =>
    `${elementOf(you.points[point].sign)}-${elementOf(they.points[point].sign)}`
  const years = Math.abs((moments[0]?.julianDay ?? 0) - (moments[1]?.julianDay ?? 0)) / 365.2422

  const yourRoom = roomOf(they, you)
  const theirRoom = roomOf(you, they, yourRoom)
  const room = (guest: string, host: string, house = 1) => {
    const words = { guest, host, house: numeral(house) }
    return { title: fill(titles.room, words), desc: fill(text.room[house - 1] ?? '', words) }
  }
  const visit = (planet: 'Moon' | 'Saturn') =>
    fill(guests()[planet][houseOf(they.points[planet].lng, you.cusps) - 1] ?? '', { a: '对方', b: '你' })

  const cards: Record<(typeof cardNames)[number], Omit<ReportSection, 'title'>> = {
    rooms: {
      desc: text.lead,
      sub_items: [
        {
          ...room('对方', '你', yourRoom),
          sub_items: [
            { title: fill(titles.guestMoon, { guest: '对方' }), desc: visit('Moon') },
            { title: fill(titles.guestSaturn, { guest: '对方' }), desc: visit('Saturn') }
          ]
        },
        ...(theirRoom ? [room('你', '对方', theirRoom)] : [])
      ]
    },
    moon: { desc: text.moon[elementsOf('Moon')] },
    mars: { desc: text.mars[elementsOf('Mars')] },
    missing: { desc: text.missing[scarcest(you, they)] },
    age: {
      desc: text.age[years < 3 ? 'near' : years < 12 ? 'some' : years < 22 ? 'far' : 'generation'],
      tip: text.ending
    }
  }
  const items = cardNames.map((name) => ({ title: titles[name], ...cards[name] }))
  return { report: { desc: text.desc, items, list: items.map(cardOf) } }
}

/** The house of the host in which most of the guest's old planets gather. None where all of them sit in the taken one. */
function roomOf(guest: Chart, host: Chart, taken?: number) {
  const visited = classical.map((planet) => houseOf(guest.points[planet].lng, host.cusps))
  const counts = new Map<number, number>()
  for (const house of visited) if (house !== taken) counts.set(house, (counts.get(house) ?? 0) + 1)
  const most = Math.max(...counts.values())
  const fullest = [...counts.keys()].filter((house) => counts.get(house) === most).sort((one, other) => one - other)
  return fullest.find((house) => house === visited[0]) ?? fullest[0]
}

/** Of the twenty planets of both. */
function scarcest(...charts: Chart[]) {
  const signs = charts.flatMap(({ points }) => planets.map((planet) => elementOf(points[planet].sign)))
  const counts = elements.map((element) => signs.filter((one) => one === element).length)
  const least = Math.min(...counts)
  return least > 3 ? 'none' : (elements[counts.indexOf(least)] ?? 'none')
}

/** The same card as a tree of headings and paragraphs. */
const cardOf = ({ title, desc, tip, sub_items = [] }: ReportSection): PairReportCard => ({
  title,
  ...(sub_items.length ? { desc } : {}),
  tip,
  list: sub_items.length
    ? sub_items.map((part) => ({
        title: part.title,
        list: [part, ...(part.sub_items ?? [])].map(({ title, desc = '' }, index) => ({
          ...(index ? { title } : {}),
          content: [desc]
        }))
      }))
    : [{ list: [{ content: [desc ?? ''] }] }]
})

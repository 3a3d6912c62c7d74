import type { ReportBirth, ReportContent, ReportSection } from '@korvani/contract'
import { anglesAt, houseOf, wholeSigns } from '../charts/houses'
import { dignityOf, signNames, signOf } from '../charts/zodiac'
import { houseReading, houseText, nameOf, rulerInHouse, signOnHouse } from '../readings/points'
import { planets, positions } from '../sky/ephemeris'
import { julianDay } from '../sky/moment'
import { reportOf } from './catalogue'

/**
 * Writes a report about these very charts, the main view first. Called for every look at a report that is not bought
 * yet, and a last time for the purchase, which keeps the outcome.
 */
export function composeReport(reportId: number, births: ReportBirth[]): ReportContent {
  const house = houseOfReport[reportId] ?? 1
  const sections = births.map((birth, index) => {
    const name = births.length > 1 ? `${birth.name || 'AB'[index]}：` : ''
    return houseSections(birth, house).map((section) => ({ ...section, title: name + section.title }))
  })
  return { report: { desc: reportOf(reportId).item.sub_title, items: sections.flat() } }
}

/** The house that speaks of the report's subject. */
const houseOfReport: Record<number, number> = {
  1: 7,
  2: 7,
  3: 6,
  6: 8,
  7: 1,
  8: 2,
  9: 7,
  10: 5,
  11: 3,
  12: 10,
  13: 11
}

/** The house and the two that serve the same end. */
function houseSections({ birth_zone: zone, ...birth }: ReportBirth, first: number): ReportSection[] {
  const moment = julianDay({ ...birth, zone })
  const { asc, cusps: placidus } = anglesAt(moment, birth, 'P', 0)
  const cusps = placidus.length ? placidus : wholeSigns(asc)
  const sky = positions(moment, planets)
  return [0, 4, 8].flatMap((on) => {
    const house = ((first + on - 1) % 12) + 1
    const sign = signOf(cusps[house - 1] ?? 0)
    const ruler = planets.slice(0, 7).find((planet) => dignityOf(planet, sign) === 1) ?? 'Sun'
    const guests = planets.filter((planet) => houseOf(sky[planet].lng, cusps) === house)
    return [
      {
        title: houseText(house)?.title ?? '',
        desc: houseText(house)?.description,
        sub_items: [
          { title: `从${signNames[sign - 1]}座开始`, desc: signOnHouse(house, sign) },
          ...guests.map((planet) => ({ title: `${nameOf(planet)}在这里`, desc: houseReading(planet, house) }))
        ]
      },
      { title: `${nameOf(ruler)}带路`, desc: rulerInHouse(house, houseOf(sky[ruler].lng, cusps)) }
    ]
  })
}

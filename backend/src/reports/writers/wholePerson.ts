import type { LiteReportInfo, ReportClosing, ReportContent, ReportParagraph } from '@korvani/contract'
import { nameOf, ownHouseReading, rulerInHouse, signOnHouse, signReading } from '../../charts/readings/points'
import { clear360 } from '../../charts/zodiac'
import { texts } from '../../core/texts'
import { planets, type Planet } from '../../sky/ephemeris'
import {
  elementOf,
  elements,
  placesOf,
  planetsIn,
  qualities,
  qualityOf,
  rulerOf,
  signOnCusp,
  type Chart,
  type Element,
  type PointPlace,
  type Quality,
  type Ruler
} from './chart'
import { closingSections, filled, joined, lines, numeral, signName } from './words'

type Side = 'east' | 'west' | 'south' | 'north'

interface WholePerson {
  desc: string
  titles: Record<
    | 'ascendant'
    | 'ruler'
    | 'sun'
    | 'moon'
    | 'balance'
    | 'love'
    | 'worth'
    | 'consultation'
    | 'consultation_sub'
    | 'questions'
    | 'ending',
    string
  >
  ascendant: string[]
  ruler: Record<Ruler, string>
  rulerHouse: string[]
  /** By the signs from the Sun on to the Moon. */
  sunMoon: string[]
  /** `three`: where as many share all planets but one. */
  element: Record<Element | 'even' | 'three', string>
  /** The last three: where two share all planets. */
  quality: Record<Quality | 'even' | 'noCardinal' | 'noFixed' | 'noMutable', string>
  orientation: Record<Side | 'even', string>
  /** "Moon's element-Sun's element" */
  loveElements: Record<string, string>
  /** Eighths of the Moon's way, the first around the new moon. */
  phase: string[]
  weakest: Record<Element | 'none', string>
  questions: { ascendant: string[]; moonHouse: string[] }
  ending: Record<'day' | 'night', string>
}

const wholePerson = texts<WholePerson>('reports/whole-person')

/** The chart from its ascendant to its houses, in a few pages. */
export function wholePersonReport(chart: Chart): ReportContent {
  const text = wholePerson()
  const { titles } = text
  const { Asc, Sun, Moon } = chart.points
  const ruler = rulerOf(Asc.sign)
  const { strongest, weakest, count, fullest } = elementsOf(chart)
  const words = {
    asc: signName(Asc.sign),
    sun: signName(Sun.sign),
    moon: signName(Moon.sign),
    sunHouse: numeral(Sun.house),
    moonHouse: numeral(Moon.house),
    count: numeral(count),
    three: joined(fullest.map((element) => elementNames[element]))
  }

  const ownWords = filled(
    {
      desc: text.desc,
      asc_str: text.ascendant[Asc.sign - 1] ?? '',
      host_str: text.ruler[ruler] + (text.rulerHouse[chart.points[ruler].house - 1] ?? ''),
      sun_moon_constellation_str: text.sunMoon[(Moon.sign - Sun.sign + 12) % 12] ?? '',
      element_str: text.element[strongest],
      quality_str: text.quality[strongestQuality(chart)],
      orientation_str: text.orientation[fullestSide(chart)],
      moon_sun_str: text.loveElements[`${elementOf(Moon.sign)}-${elementOf(Sun.sign)}`] ?? ''
    },
    words
  )
  const closing = filled<ReportClosing>(
    {
      consultation_info: {
        title: titles.consultation,
        desc: [text.phase[Math.floor(clear360(Moon.lng - Sun.lng + 22.5) / 45)] ?? ''],
        sub_title: titles.consultation_sub,
        sub_title_content: [text.weakest[weakest]],
        question_title: titles.questions,
        questions: lines(text.questions.ascendant[Asc.sign - 1], text.questions.moonHouse[Moon.house - 1])
      },
      ending_info: { title: titles.ending, desc: [text.ending[chart.isDay ? 'day' : 'night']] }
    },
    words
  )

  const inSign = (planet: Planet) => signReading(planet, chart.points[planet].sign)?.description ?? ''
  const inHouse = (planet: Planet) => ownHouseReading(planet, chart.points[planet].house) ?? ''
  const fifth = houseTexts(chart, 5)
  const second = houseTexts(chart, 2)
  const { desc, ...readings } = ownWords
  const info = {
    ...readings,
    ...closing,
    ...placesOf(chart, ['Asc', ...planets]),
    sun_str: inSign('Sun'),
    sun_house_str: inHouse('Sun'),
    moon_str: inSign('Moon'),
    moon_house_str: inHouse('Moon'),
    planet_names_5: fifth.names,
    planet_strs_5: fifth.readings,
    house_5_str: fifth.sign,
    host_5_str: fifth.ruler,
    planet_names_2: second.names,
    planet_strs_2: second.readings,
    house_2_str: second.sign,
    host_2_str: second.ruler
  } satisfies LiteReportInfo

  const stands = (planet: Planet): ReportParagraph[] => {
    const { sign, house } = chart.points[planet]
    return [
      { title: `${nameOf(planet)}在${signName(sign)}`, desc: inSign(planet) },
      { title: `${nameOf(planet)}在第${numeral(house)}宫`, desc: inHouse(planet) }
    ]
  }
  return {
    ...info,
    report: {
      desc,
      items: [
        { title: titles.ascendant, desc: info.asc_str },
        { title: titles.ruler, desc: info.host_str },
        { title: titles.sun, sub_items: stands('Sun') },
        { title: titles.moon, desc: info.sun_moon_constellation_str, sub_items: stands('Moon') },
        { title: titles.balance, desc: lines(info.element_str, info.quality_str, info.orientation_str) },
        { title: titles.love, desc: info.moon_sun_str, sub_items: fifth.paragraphs },
        { title: titles.worth, sub_items: second.paragraphs },
        ...closingSections(info)
      ]
    }
  }
}

/**
 * A house as the free readings tell it: its guests, its sign, and where its ruler went. The Sun and the Moon have been
 * told in their houses before.
 */
function houseTexts(chart: Chart, house: number) {
  const names = planetsIn(chart, house).filter((planet) => planet !== 'Sun' && planet !== 'Moon')
  const readings = names.map((planet) => ownHouseReading(planet, house) ?? '')
  const cusp = signOnCusp(chart, house)
  const ruler = rulerOf(cusp)
  const place = chart.points[ruler].house
  const sign = signOnHouse(house, cusp) ?? ''
  const away = rulerInHouse(house, place) ?? ''
  const paragraphs = [
    ...names.map((planet, index) => ({ title: `${nameOf(planet)}在第${numeral(house)}宫`, desc: readings[index] })),
    { title: `第${numeral(house)}宫起于${signName(cusp)}`, desc: sign },
    { title: `主管它的${nameOf(ruler)}在第${numeral(place)}宫`, desc: away }
  ]
  return { names, readings, sign, ruler: away, paragraphs }
}

const countOf = ({ points }: Chart, isCounted: (place: PointPlace) => boolean) =>
  planets.filter((planet) => isCounted(points[planet])).length

const elementNames: Record<Element, string> = { fire: '火', earth: '土', air: '风', water: '水' }

function elementsOf(chart: Chart) {
  const { Sun, Moon } = chart.points
  const of = (element: Element) => countOf(chart, ({ sign }) => elementOf(sign) === element)
  const counts = elements.map(of)
  const count = Math.max(...counts)
  const fullest = elements.filter((element) => of(element) === count)
  const isEven = counts.every((count) => count === 2 || count === 3)
  const leading = [elementOf(Sun.sign), elementOf(Moon.sign)].find((element) => fullest.includes(element))
  return {
    strongest: isEven
      ? ('even' as const)
      : fullest.length === 3
        ? ('three' as const)
        : (leading ?? fullest[0] ?? 'fire'),
    count,
    fullest,
    weakest: elements.find((element) => of(element) === Math.min(1, ...counts)) ?? ('none' as const)
  }
}

function strongestQuality(chart: Chart) {
  const counts = qualities.map((quality) => countOf(chart, ({ sign }) => qualityOf(sign) === quality))
  const most = Math.max(...counts)
  if (most < 5) return 'even'
  if (counts.filter((count) => count === most).length === 1) return qualities[counts.indexOf(most)] ?? 'even'
  return (['noCardinal', 'noFixed', 'noMutable'] as const)[counts.indexOf(0)] ?? 'even'
}

const sides: Record<Side, number[]> = {
  east: [10, 11, 12, 1, 2, 3],
  west: [4, 5, 6, 7, 8, 9],
  south: [7, 8, 9, 10, 11, 12],
  north: [1, 2, 3, 4, 5, 6]
}

function fullestSide(chart: Chart): Side | 'even' {
  const full = Object.entries(sides)
    .map(([side, houses]) => ({
      side: side as Side,
      count: countOf(chart, ({ house }) => houses.includes(house))
    }))
    .filter(({ count }) => count >= 7)
  const most = Math.max(...full.map(({ count }) => count))
  return full.find(({ count }) => count === most)?.side ?? 'even'
}

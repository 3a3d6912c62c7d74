import type { LuckIndexes, LuckReading, LuckTransitRead } from '@korvani/contract'
import type { Planet } from '../sky/ephemeris'
import { dayWords } from './dayWords'
import type { Sky, Transit, Point } from './transits'
import { clothes, colours, directions, pointWords, transitText, transitTitle, type Area } from './words'

/** Turns what the sky does to a birth chart into figures and words. The same sky always says the same. */
export function readSky(sky: Sky, sex: number): Omit<LuckReading, 'transit_reads'> {
  const indexes = figures(sky.transits, shareFor(sex))
  return { info_indexes: indexes, luck_items: luckyItems(sky), info_words: dayWords(sky, indexes) }
}

export function readTransit(transit: Transit): LuckTransitRead {
  return {
    alias_name: transitTitle(transit),
    planet_name: transit.planet,
    object_type: transit.aspect,
    object_name: transit.point,
    description: transitText(transit)
  }
}

type Share = (area: Area, transit: Transit) => number

/** How much a transit has to say in a field of life. */
function shareFor(sex: number): Share {
  const interest = { ...interests, love: sex === 2 ? loveOfWomen : interests.love }
  return (area, { planet, point }) => (interest[area][planet] ?? 0) + (interest[area][point] ?? 0)
}

type Interest = Partial<Record<Planet | Point, number>>

const interests: Record<Area, Interest> = {
  love: { Venus: 1, Moon: 0.6, Mars: 0.3, Neptune: 0.2 },
  wealth: { Jupiter: 1, Venus: 0.6, Saturn: 0.4, Pluto: 0.3 },
  career: { Mc: 1, Saturn: 0.7, Sun: 0.6, Mars: 0.4 },
  health: { Asc: 0.8, Sun: 0.7, Mars: 0.7, Moon: 0.3 },
  study: { Mercury: 1, Jupiter: 0.6, Uranus: 0.5, Saturn: 0.3 },
  socialization: { Asc: 0.7, Mercury: 0.6, Venus: 0.5, Uranus: 0.4, Moon: 0.3 }
}
/** By tradition Mars and the Sun stand for the men in a woman's chart, as Venus and the Moon do for the women in a man's. */
const loveOfWomen: Interest = { Venus: 0.8, Mars: 0.7, Sun: 0.5, Moon: 0.2 }
const averageShare = 0.6

function figures(transits: Transit[], share: Share): LuckIndexes {
  const of = (area: Area) => percentage(transits, (transit) => share(area, transit))
  return {
    total: percentage(transits, () => averageShare),
    love: of('love'),
    wealth: of('wealth'),
    career: of('career'),
    health: of('health'),
    study: of('study'),
    socialization: of('socialization')
  }
}

/** Around 66, and never at the ends, however much comes together. */
function percentage(transits: Transit[], weight: (transit: Transit) => number) {
  const sum = transits.reduce((total, transit) => total + weight(transit) * transit.tone * transit.strength, 0)
  return Math.round(66 + 30 * Math.tanh(sum / 1.5))
}

function luckyItems({ transits, moonHouse, moonDays, moonFromAsc, turn }: Sky): LuckReading['luck_items'] {
  const [helper] = transits.filter(({ tone }) => tone > 0).sort((a, b) => force(b) - force(a))
  return {
    clothes: { name: clothes[moonHouse]?.[moonDays] ?? '' },
    color_new: { name: pick(colours, turn) },
    direction: pick(directions, Math.round(moonFromAsc / 45)),
    number: pointWords[helper?.point ?? 'Sun'].number
  }
}

/** How much a transit is felt, for good or ill. */
const force = ({ tone, strength }: Transit) => Math.abs(tone) * strength

const pick = (list: string[], index: number) => list[index % list.length] ?? ''

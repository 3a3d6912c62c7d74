import type { LuckIndexes, LuckReading, LuckTransitRead, LuckWord } from '@korvani/contract'
import { aspects, type Point, type Sky, type Transit } from './transits'
import { areaWords, directions, moonSigns, planetWords, pointWords, totalWords, type Area, type Levels } from './words'

/** Turns what the sky does to a birth chart into figures and words. The same sky always says the same. */
export function readSky(sky: Sky, sex: number): Omit<LuckReading, 'transit_reads'> {
  const share = shareFor(sex)
  const indexes = figures(sky.transits, share)
  return { info_indexes: indexes, luck_items: luckyItems(sky), info_words: words(sky, indexes, share) }
}

export function readTransit(transit: Transit): LuckTransitRead {
  const { easyTitle, hardTitle } = planetWords[transit.planet]
  return {
    alias_name: `${transit.tone > 0 ? easyTitle : hardTitle}·${pointWords[transit.point].field}`,
    planet_name: transit.planet,
    object_type: transit.aspect,
    object_name: transit.point,
    description: describe(transit)
  }
}

type Share = (area: Area, transit: Transit) => number

/** How much a transit has to say in a field of life. */
function shareFor(sex: number): Share {
  const interest = { ...interests, love: sex === 2 ? loveOfWomen : interests.love }
  return (area, { planet, point }) => (interest[area][planet] ?? 0) + (interest[area][point] ?? 0)
}

type Interest = Partial<Record<Point, number>>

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

function luckyItems({ transits, moonSign, moonFromAsc }: Sky): LuckReading['luck_items'] {
  const { colours, number } = pointWords[strongest(transits, 1)?.point ?? 'Sun']
  return {
    clothes: { name: pick(moonSigns, moonSign - 1).clothes },
    color_new: { name: pick(colours, moonSign) },
    direction: pick(directions, Math.round(moonFromAsc / 45)),
    number
  }
}

function words({ transits, moonSign }: Sky, indexes: LuckIndexes, share: Share): LuckReading['info_words'] {
  const brief = (area: Area) => atLevel(areaWords[area], indexes[area])
  /** Each transit is told under one title, so that no two cards say the same. */
  const titleOf = (transit: Transit) =>
    titles.reduce((most, area) => (share(area, transit) > share(most, transit) ? area : most))
  const word = (area: (typeof titles)[number]): LuckWord => {
    const told = transits.filter((transit) => titleOf(transit) === area).slice(0, 2)
    return {
      brief: brief(area),
      content: told.map(describe).join('') || '没有行星特别触动这方面，保持平常的节奏就好。'
    }
  }

  const moon = pick(moonSigns, moonSign - 1)
  const [help, strain] = [strongest(transits, 1), strongest(transits, -1)]
  const total = [
    `${atLevel(totalWords, indexes.total)}。月亮在${moon.name}，${moon.mood}。`,
    help ? `最得力的是行运${planetWords[help.planet].name}：${outcome(help)}` : '',
    strain ? `需要留意的是行运${planetWords[strain.planet].name}：${outcome(strain)}` : ''
  ]
  return {
    total: { content: total.join('') },
    love: word('love'),
    career: word('career'),
    wealth: word('wealth'),
    other: {
      brief: brief('health'),
      content: `健康方面，${brief('health')}。学业方面，${brief('study')}。社交方面，${brief('socialization')}。`
    }
  }
}

const titles = ['love', 'career', 'wealth'] as const

/** What helps (1) or strains (-1) the most. */
function strongest(transits: Transit[], side: 1 | -1) {
  const force = ({ tone, strength }: Transit) => side * tone * strength
  return transits.filter((transit) => force(transit) > 0).sort((a, b) => force(b) - force(a))[0]
}

function atLevel([hard, slow, good, best]: Levels, score: number) {
  return score > 80 ? best : score > 65 ? good : score > 50 ? slow : hard
}

const pick = <Item>(list: readonly [Item, ...Item[]], index: number) => list[index % list.length] ?? list[0]

function describe(transit: Transit) {
  const { planet, aspect, point } = transit
  const meeting = `行运${planetWords[planet].name}与本命${pointWords[point].name}${aspects[aspect].name}`
  return `${meeting}，${outcome(transit)}`
}

const outcome = ({ planet, point, tone }: Transit) =>
  `${pointWords[point].field}方面${tone > 0 ? planetWords[planet].easy : planetWords[planet].hard}。`

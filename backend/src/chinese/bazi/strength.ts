import type { BaziReply, Sizhu } from '@korvani/contract'
import {
  elementOfBranch,
  elementOfStem,
  fortuneOf,
  godNames,
  hiddenStems,
  mod,
  producedBy,
  producerOf,
  tenGod
} from '../cycle'

const stemWeight = 10
const hiddenWeights = [[], [10], [6, 4], [5, 3, 2]]

/**
 * No public rule for scores is agreed on. Ours is plain: stems count ten, so do branches, and the month twice. Whoever has
 * the month and two more branches behind them is strong, whatever the sum says.
 */
export function elementScores(pillars: Sizhu<number>, cangganType: number): BaziReply['wuxing_scores'] {
  const scores = [0, 0, 0, 0, 0]
  const add = (stem: number, weight: number) => {
    const element = elementOfStem(stem)
    scores[element] = (scores[element] ?? 0) + weight
  }
  for (const [name, pillar] of Object.entries(pillars)) {
    add(pillar % 10, stemWeight)
    const hidden = hiddenStems(pillar % 12, cangganType)
    const times = name === 'month_zhu' ? 2 : 1
    hidden.forEach((stem, index) => add(stem, times * (hiddenWeights[hidden.length]?.[index] ?? 0)))
  }
  const own = elementOfStem(pillars.day_zhu % 10)
  const helpers = [own, producerOf(own)]
  const others = [0, 1, 2, 3, 4].filter((element) => !helpers.includes(element))
  const helped = helpers.reduce((sum, element) => sum + (scores[element] ?? 0), 0)
  const helps = (pillar: number) => helpers.includes(elementOfBranch(pillar % 12))
  const isRooted = helps(pillars.month_zhu) && Object.values(pillars).filter(helps).length > 2
  const isStrong = isRooted || 2 * helped >= scores.reduce((sum, score) => sum + score)
  return {
    scores,
    qiangruo: isStrong ? 0 : 1,
    wuxing_xi: isStrong ? others : helpers,
    wuxing_ji: isStrong ? helpers : others
  }
}

/**
 * The pattern by 《子平真诠》: the month's branch makes it, through that of its hidden stems which shows among the others,
 * or else the main one. What is the day's own there makes a pattern of its own.
 */
export function patternOf({ year_zhu, month_zhu, day_zhu, hour_zhu }: Sizhu<number>, cangganType: number) {
  const day = day_zhu % 10
  const month = month_zhu % 12
  const salary = fortuneOf(day)
  const shown = [year_zhu, month_zhu, hour_zhu].map((pillar) => pillar % 10)
  const hidden = hiddenStems(month, cangganType)
  // One's own kind serves nobody as a pattern: where it is the month's main stem, the month is one's root.
  const stem = hidden.find((one) => shown.includes(one) && tenGod(day, one) > 1) ?? hidden[0] ?? 0
  const god = tenGod(day, stem)
  const isBlade = day % 2 === 0 && month === mod(salary + 1, 12)
  const name = isBlade ? '阳刃格' : month === salary || god < 2 ? '建禄格' : `${godNames[god]}格`
  return { name, ...favours(name, elementOfStem(day)) }
}

/** What serves a pattern and what breaks it, as kinds of gods: 0 one's own, 1 output, 2 wealth, 3 office, 4 support. */
const needs: Record<string, [xi: number[], ji: number[]]> = {
  建禄格: [
    [2, 3],
    [0, 4]
  ],
  阳刃格: [[3], [0]],
  食神格: [[2], [4]],
  伤官格: [[4, 2], [3]],
  偏财格: [[1, 3], [0]],
  正财格: [[1, 3], [0]],
  七杀格: [[1, 4], [2]],
  正官格: [[2, 4], [1]],
  偏印格: [[2, 3], [1]],
  正印格: [[3], [2]]
}

function favours(name: string, own: number) {
  const kinds = [own]
  for (let kind = 1; kind < 5; kind++) kinds.push(producedBy(kinds[kind - 1] ?? 0))
  const [xi = [], ji = []] = needs[name] ?? []
  const elements = (list: number[]) => list.map((kind) => kinds[kind] ?? 0)
  return { wuxing_xi: elements(xi), wuxing_ji: elements(ji) }
}

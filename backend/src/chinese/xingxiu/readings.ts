import type { Mansion, MansionApi, MansionRelation, MansionSide } from '@korvani/contract'
import { texts } from '../../core/texts'
import { producedBy, producerOf } from '../cycle'
import { relationAt } from './steps'

interface MansionText {
  brief: string
  detail: string
  info: { title: string; content: string }[]
  /** What the day is good for on which it is on duty. */
  day: string
}

const readings = texts<{
  mansions: Record<string, MansionText>
  relations: Record<string, { desc: string }>
  distances: { near: string; middle: string; far: string }
  /** `same`: where two are the same to each other at home and out of doors. */
  duty: { birth: string; pair: string; same: string }
  stars: Record<StarRelation, { name: string; desc: string }>
  trends: Record<string, string>
  turn: string
  /** In place of a relation that has been told before. */
  turned: string
}>('chinese/mansions')

const filled = (text: string, words: Record<string, string>) =>
  text.replace(/\{(\w+)\}/g, (_, key: string) => words[key] ?? '')

export function natalMansion(name: string): Mansion {
  const { brief = '', detail = '' } = readings().mansions[name] ?? {}
  return { name, name2: name, desc: { brief, detail } }
}

export function dutyMansion(name: string): Mansion {
  const { brief = '' } = readings().mansions[name] ?? {}
  return { name, name2: name, desc: { brief, detail: dutyText(name) } }
}

const dutyText = (name: string) => {
  const { mansions, duty } = readings()
  return `${filled(duty.birth, { name })}${mansions[name]?.day ?? ''}`
}

/** All about a mansion, as that of a birth or as the one on duty. Undefined for what is none. */
export function mansionInfo(name: string, isOnDuty: boolean): MansionApi['/Xingxiu/Info']['data'] | undefined {
  const { mansions } = readings()
  const text = Object.hasOwn(mansions, name) ? mansions[name] : undefined
  if (!text) return undefined
  const items = text.info.map(({ title, content }) => ({ sub_title: title, content }))
  const onDuty = { sub_title: '', content: dutyText(name) }
  return {
    list: isOnDuty
      ? [
          { title: `值日星宿·${name}宿`, list: [onDuty] },
          // Whoever meets you out of doors sees this one.
          { title: '在外面的你', list: items.filter(({ sub_title }) => /工作|相处/.test(sub_title)) }
        ]
      : [
          { title: `本命星宿·${name}宿`, list: [{ sub_title: text.brief, content: text.detail }] },
          { title: '日子里的你', list: items }
        ]
  }
}

type Relations = Pick<MansionSide, 'relation' | 'relation_daily' | 'relation_adjust' | 'relation_daily_adjust'>

/**
 * What the mansions so many steps on are for a person, at home and out of doors, now and in the long run. People read all
 * of it on one page, so nothing is said twice.
 */
export function relationsTo(natal: number, onDuty: number, isMoonFast: boolean): Relations {
  const { relations, distances, duty, turn, turned } = readings()
  const said = new Set<string>()
  const once = (text: string, again = '') => {
    const isNew = !said.has(text)
    said.add(text)
    return isNew ? text : again
  }
  const told = (name: string, again: string) => once(relations[name]?.desc ?? '', filled(again, { name }))
  const now = (steps: number, before: string): MansionRelation => {
    const relation = relationAt(steps)
    const distance = ['', distances.near, distances.middle, distances.far][relation.distance] ?? ''
    const parts = [before, told(relation.name, duty.same), once(distance)]
    return { ...relation, desc: parts.filter(Boolean).join('\n') }
  }
  /** Whose Moon ran fast is drawn on by a step, whose Moon was slow is held back by one. */
  const later = (steps: number): MansionRelation => {
    const relation = relationAt(steps + (isMoonFast ? 1 : -1))
    const way = filled(turn, { from: relationAt(steps).name, to: relation.name })
    return { ...relation, desc: `${way}\n${told(relation.name, turned)}` }
  }
  return {
    relation: now(natal, ''),
    relation_daily: now(onDuty, duty.pair),
    relation_adjust: later(natal),
    relation_daily_adjust: later(onDuty)
  }
}

const paceOf = (isFast: boolean) => (isFast ? '快' : '慢')
export const speedOf = (own: boolean, other: boolean): MansionSide['speed_info'] => ({
  change_type: own === other ? `同${paceOf(own)}` : '有快有慢',
  moon_speed_type: paceOf(own)
})
export const trendOf = (own: boolean, other: boolean) => readings().trends[paceOf(own) + paceOf(other)] ?? ''

type StarRelation = 'same' | 'gives' | 'takes' | 'leads' | 'follows'

/** Of the weekdays' planets 日月火水木金土. The Sun is fire, the Moon water. */
const elements = [3, 2, 3, 2, 1, 0, 4]
function starRelation(own: number, other: number): StarRelation {
  const [mine = 0, theirs = 0] = [elements[own], elements[other]]
  if (mine === theirs) return 'same'
  if (producedBy(mine) === theirs) return 'gives'
  if (producerOf(mine) === theirs) return 'takes'
  return producedBy(producedBy(mine)) === theirs ? 'leads' : 'follows'
}

export function starReading(own: number, other: number): MansionSide['relation_yao'] {
  return readings().stars[starRelation(own, other)]
}

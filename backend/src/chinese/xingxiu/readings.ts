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
  duty: { birth: string; pair: string }
  stars: Record<StarRelation, { name: string; desc: string }>
  trends: Record<string, string>
  turn: string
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

/** What the mansion so many steps on is for a person, at home or out of doors. */
export function relationReading(steps: number, isOnDuty: boolean): MansionRelation {
  const { relations, distances, duty } = readings()
  const relation = relationAt(steps)
  const distance = ['', distances.near, distances.middle, distances.far][relation.distance]
  const parts = [isOnDuty && duty.pair, relations[relation.name]?.desc, distance]
  return { ...relation, desc: parts.filter(Boolean).join('\n') }
}

/** Whose Moon ran fast is drawn on by a step, whose Moon was slow is held back by one. */
export function turnedRelation(steps: number, isMoonFast: boolean) {
  const { relations, turn } = readings()
  const { name, distance } = relationAt(steps + (isMoonFast ? 1 : -1))
  const desc = `${filled(turn, { from: relationAt(steps).name, to: name })}\n${relations[name]?.desc ?? ''}`
  return { name, distance, desc }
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

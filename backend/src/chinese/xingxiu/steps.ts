import { mod } from '../cycle'

/** The 27 mansions as the Moon passes them. */
export const mansions = [...'角亢氐房心尾箕斗女虚危室壁奎娄胃昴毕觜参井鬼柳星张翼轸']
/** Those on duty by day are 28. */
export const dutyMansions = [...'角亢氐房心尾箕斗牛女虚危室壁奎娄胃昴毕觜参井鬼柳星张翼轸']

/** What stands at each step from a mansion. */
const relations = [...'命荣衰安危成坏友亲业荣衰安危成坏友亲胎荣衰安危成坏友亲']
/** 0 none, 1 near, 2 middle, 3 far. */
const distances = [...'011112222033333333022221111'].map(Number)

/** 牛 has no place among the 27, and counts as a neighbour: 1 女, 2 斗. */
const placeOf = (name: string, niuType: number) =>
  mansions.indexOf(name === '牛' ? (niuType === 2 ? '斗' : '女') : name)

/** How many mansions lie from one to another, 0-26. */
export const stepsBetween = (from: string, to: string, niuType: number) =>
  mod(placeOf(to, niuType) - placeOf(from, niuType), 27)

export function relationAt(steps: number) {
  const step = mod(steps, 27)
  return {
    name: relations[step] ?? '',
    distance: distances[step] ?? 0,
    position: step === 0 ? 0 : step < 14 ? 1 : 2
  }
}

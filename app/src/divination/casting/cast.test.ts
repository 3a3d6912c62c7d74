import { afterEach, beforeEach, expect, test } from 'vitest'
import { seedRandom } from '@/platform/random'
import { linesOfGua } from '../options'
import { cast, firstWishes, lineOf, type CastKind, type Wishes } from './cast'

beforeEach(() => seedRandom(8))
afterEach(() => seedRandom())

const castWith = <Kind extends CastKind>(kind: Kind, wish: Partial<Wishes[Kind]>, tossed = 0) => {
  const wishes = { ...firstWishes(), tossed }
  Object.assign(wishes[kind], wish)
  return cast(kind, wishes) as { params: Record<string, unknown>; missing?: string }
}
const times = (count: number, draw: () => unknown) => Array.from({ length: count }, draw)

test('chance gives any hexagram and any line, and says nothing about the next cast', () => {
  const numbers = times(2000, () => castWith(4, {}).params['num'])
  expect(new Set(numbers).size).toBe(64)
  expect([Math.min(...(numbers as number[])), Math.max(...(numbers as number[]))]).toEqual([1, 64])
  expect(new Set(times(50, () => castWith(5, {}).params['yaos']).flat())).toEqual(new Set([6, 7, 8, 9]))
  const plums = times(100, () => castWith(6, {}).params) as { yaos: number[]; dongyao: number }[]
  expect(new Set(plums.flatMap(({ yaos }) => yaos))).toEqual(new Set([0, 1]))
  expect(new Set(plums.map(({ dongyao }) => dongyao))).toEqual(new Set([0, 1, 2, 3, 4, 5]))
})

test('what was chosen is sent in its order, with the moment behind it', () => {
  expect(castWith(4, { type: 1, num: 29 }).params).toEqual({ type: 1, num: 29, str: '010101' })
  const { params } = castWith(5, { type: 2, yaos: [7, 8, 9, 6, 7, 8] })
  expect(params['yaos']).toEqual([7, 8, 9, 6, 7, 8])
  expect(Object.keys(params).join()).toBe(
    'type,date_type,number_type,number_dong_yao,number,yaos,sex,datetime,birth_datetime,zone_float,next_day_zi_shi'
  )
})

test.each([
  [5, { type: 4 }, 3, '请完成摇卦'],
  [5, { type: 4 }, 6, undefined],
  [5, { type: 5, number: undefined }, 0, '请输入数字'],
  [5, { type: 5, number: 7, number_type: 2 }, 0, '请输入两位数字'],
  [6, { type: 4, number: 10, number_type: 2 }, 0, undefined],
  [6, { type: 4, number: 0 }, 0, '请输入数字'],
  [9, { type: 1 }, 0, '请输入数字'],
  [9, { type: 1, number: 72 }, 0, undefined]
] as const)('kind %i with %o after %i tosses lacks %s', (kind, wish, tossed, missing) => {
  expect(castWith(kind, wish, tossed).missing).toBe(missing)
})

test.each([
  [[0, 0, 0], 9],
  [[1, 0, 0], 8],
  [[1, 0, 1], 7],
  [[1, 1, 1], 6]
])('the coins %j are the line %i', (coins, line) => {
  expect(lineOf(coins)).toBe(line)
})

test('a hexagram is drawn as its name says', () => {
  expect([1, 3, 29, 41].map(linesOfGua)).toEqual(['111111', '100010', '010010', '110001'])
})

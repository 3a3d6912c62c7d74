import type { DivinationKind, DivinationParams, DivinationTimeBody } from '@korvani/contract'
import { formatDate, localZoneOffset } from '@/platform/dates'
import { random, randomBelow } from '@/platform/random'

/** The methods in the order of their tabs. */
export const castKinds = [4, 5, 6, 7, 8, 9] as const
export type CastKind = (typeof castKinds)[number]

/** A number that was wiped out is none. */
type Typed<Params> = Omit<Params, 'number'> & { number: number | undefined }
type Own<Kind extends DivinationKind> = Omit<DivinationParams[Kind], keyof DivinationTimeBody>

/** What has been chosen for each method, and for the moment that all but 64卦 share. */
export interface Wishes {
  4: Own<4>
  5: Typed<Own<5>>
  6: Typed<Own<6>>
  7: Own<7>
  8: Own<8>
  9: Typed<Own<9>>
  moment: Required<DivinationTimeBody>
  /** How many lines the coins have given. */
  tossed: number
}

/** Nobody is asked for a zone: it is that of the device. */
export const presentMoment = () => ({
  datetime: formatDate(new Date(), 'yyyy-MM-dd HH:mm:ss'),
  birth_datetime: '2000-01-01 12:00:00',
  zone_float: localZoneOffset()
})

export const firstWishes = (): Wishes => ({
  4: { type: 0, num: 1, str: '010101' },
  5: { type: 1, date_type: 1, number_type: 1, number_dong_yao: false, number: 1, yaos: [6, 6, 6, 6, 6, 6] },
  6: { type: 1, date_type: 1, number_type: 1, number_dong_yao: false, number: 1, yaos: [1, 1, 1, 1, 1, 1], dongyao: 0 },
  7: { type: 1, hour_zhi: -1, yue_jiang: -1, gui_ren_type: 0 },
  8: { type: 0, dun_type: 0, angan_type: 0, ju_type: 0, pan_type: 0, ji_type: 0, ju_num: 1 },
  9: { type: 0, number: 0, dun_type: 0, calc_type: 0, accum_type: 0 },
  moment: { sex: 1, ...presentMoment(), next_day_zi_shi: true },
  tossed: 0
})

/** What the server is asked with, cast anew at each call; or what is still missing. */
export function cast(kind: CastKind, wishes: Wishes): { params: object } | { missing: string } {
  const missing = missingFor[kind]?.(wishes)
  if (missing) return { missing }
  const drawn = drawnFor[kind]?.(wishes)
  return { params: { ...wishes[kind], ...drawn, ...(kind !== 4 && wishes.moment) } }
}

const missingFor: Partial<Record<CastKind, (wishes: Wishes) => string | undefined>> = {
  5: ({ 5: wish, tossed }) =>
    wish.type === 4 && tossed < 6 ? '请完成摇卦' : wish.type === 5 ? numberFor(wish) : undefined,
  6: ({ 6: wish }) => (wish.type === 4 ? numberFor(wish) : undefined),
  9: ({ 9: wish }) => (wish.type === 1 && !wish.number ? '请输入数字' : undefined)
}

function numberFor({ number, number_type }: Pick<Wishes[5], 'number' | 'number_type'>) {
  if (!number) return '请输入数字'
  return number_type === 2 && number < 10 ? '请输入两位数字' : undefined
}

const drawnFor: Partial<Record<CastKind, (wishes: Wishes) => object | false>> = {
  4: ({ 4: { type } }) => type === 0 && { num: randomBelow(64) + 1 },
  5: ({ 5: { type } }) => type === 1 && { yaos: sixOf(6, 7, 8, 9) },
  6: ({ 6: { type } }) => type === 1 && { yaos: sixOf(0, 1), dongyao: randomBelow(6) }
}

const sixOf = (...values: number[]) => Array.from({ length: 6 }, () => values[randomBelow(values.length)])

/** Three coins, 1 where the written side lies above. */
export const tossCoins = () => Array.from({ length: 3 }, () => (random() < 0.5 ? 0 : 1))

/** Written sides count two, the others three. */
export const lineOf = (coins: readonly number[]) => coins.reduce((sum, coin) => sum - coin, 9)

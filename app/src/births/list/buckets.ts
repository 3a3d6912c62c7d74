import type { BirthInfo } from '@/store/birthInfos'
import { nameInitial } from '@/zodiac/initial'

export interface Bucket {
  /** 置顶 for the pinned ones, then A to Z, then #. */
  letter: string
  list: BirthInfo[]
}

const order = ['置顶', ...'ABCDEFGHIJKLMNOPQRSTUVWXYZ', '#']

/** The records under the letters that their names begin with; in each bucket they keep their order. */
export function getBirthArr(records: readonly BirthInfo[]): Bucket[] {
  const buckets = new Map(order.map((letter): [string, BirthInfo[]] => [letter, []]))
  for (const record of records) buckets.get(record.isTop ? '置顶' : nameInitial(record.name))?.push(record)
  return [...buckets].filter(([, list]) => list.length).map(([letter, list]) => ({ letter, list }))
}

/** What the index at the edge shows for a bucket. */
export const indexLetter = (letter: string) => (letter === '置顶' ? '★' : letter)

import { isRecord } from '@/store/fields'
import { defaultPlace } from '@/store/defaultPlace'
import { isSample, makeBirthRecord, type BirthInfo } from '@/store/birthRecord'

/** A record in the form. A new one gets its id when it is saved. */
export type BirthDraft = Omit<BirthInfo, 'id'> & {
  id?: number
  /** In milliseconds, where the present moment was taken for the birth. */
  instant?: number
}

export function newDraft(type: number): BirthDraft {
  const record: BirthDraft = makeBirthRecord({
    type,
    name: '',
    sex: 2,
    date: '2000-01-01',
    time: '12:00',
    latCurrent: defaultPlace.lat,
    lngCurrent: defaultPlace.lng
  })
  delete record.id
  return record
}

/**
 * What a page or a link has handed over to be edited. A page that the browser's forward button brings back was handed
 * what has changed since: then the newer one of the user's list takes its place.
 */
export function draftOf(handed: unknown, list: readonly BirthInfo[]): BirthInfo | undefined {
  const given = isRecord(handed) ? (handed as Partial<BirthInfo>) : {}
  if (typeof given.id !== 'number') return undefined
  const record = makeBirthRecord({
    ...given,
    zoneCurrent: given.zoneCurrent ?? given.birthZone,
    keywords: given.keywords ?? ''
  })
  const held = list.find(({ id }) => id === record.id)
  const newest = held && held.updateTime > record.updateTime ? { ...held } : record
  // The name of a sample is no name for whoever takes its place.
  return isSample(newest) ? { ...newest, name: '' } : newest
}

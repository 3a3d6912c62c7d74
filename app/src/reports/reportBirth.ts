import type { ServerBirthInfo } from '@korvani/contract'
import { isMoment } from '@/core/calendar/moments'
import { useBirthInfos } from '@/store/birthInfos'
import { birthFromServer, birthToServer, makeBirthRecord, type BirthInfo } from '@/store/birthRecord'
import { isRecord } from '@/store/fields'

/** A birth as reports are asked for it. It comes from any page, and from links too; what is no birth gives none. */
export function reportBirth(record: unknown): ServerBirthInfo | undefined {
  if (!isRecord(record)) return undefined
  const birth = 'birthZone' in record ? makeBirthRecord(record) : fromServer(record as unknown as ServerBirthInfo)
  return isMoment(`${birth.date} ${birth.time}`) && 'date' in record ? birthToServer(birth, true) : undefined
}

/** The user's own record of it, with all that is only known here. */
export const localBirth = (birth: ServerBirthInfo): BirthInfo =>
  useBirthInfos().birthInfoList.find(({ id }) => id === birth.id) ?? fromServer(birth)

const fromServer = (birth: ServerBirthInfo) => ({
  ...birthFromServer(birth),
  setType: birth.setType ?? birth.set_type ?? 1
})

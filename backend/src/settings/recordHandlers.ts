import * as v from 'valibot'
import type { ChartStyle, CustomArabicPoint, SyncApi, UserRecordApi } from '@korvani/contract'
import { wholeNumber } from '../core/checks'
import { upToMegabytes, type Handler, type Handlers } from '../core/handlers'
import { sentRecords, synchronise, syncing } from '../core/sync/synced'
import type { SyncedKind } from '../core/sync/syncedKind'

type UserRecord = CustomArabicPoint | ChartStyle

const ownRecord = <Entry extends UserRecord>(name: string) =>
  ({
    name,
    stamp: 'update_time',
    rank: 'top',
    isDeleted: ({ is_del }) => is_del === 1,
    isChanged: ({ modified, is_local }) => modified === 1 || is_local === 1,
    settled: { is_local: 0, is_del: 0, modified: 0 },
    longest: 20_000
  }) as SyncedKind<Entry>

function sync<Entry extends UserRecord>(
  kind: SyncedKind<Entry>
): Handler<SyncApi<{ list: Entry }>['body'], SyncApi<{ list: Entry }>['data']> {
  const shape = v.object({
    list: sentRecords<Entry>({ top: wholeNumber, update_time: v.nullish(wholeNumber, 0) }),
    ...syncing.entries
  })
  return ({ db, user, read }) => {
    const { id } = user()
    const sent = read(shape)
    return synchronise(db, id, sent, (exchange) => ({ list: exchange('list', kind, sent.list) }))
  }
}

export const userRecordHandlers: Handlers<UserRecordApi> = {
  '/ArabicPoint/Sync': upToMegabytes(1, sync(ownRecord<CustomArabicPoint>('arabic-point'))),
  '/ChartStyles/Sync': upToMegabytes(1, sync(ownRecord<ChartStyle>('chart-style')))
}

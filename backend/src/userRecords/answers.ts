import * as v from 'valibot'
import type { ChartStyle, CustomArabicPoint, UserRecordApi } from '@korvani/contract'
import { upToMegabytes, type Answer, type Answers } from '../core/answers'
import { wholeNumber } from '../core/checks'
import { allHeld, keptRecord, merge, type SyncedKind } from '../core/synced'

/**
 * Phones stamp these whenever they store their list, so stamps don't tell which copy was edited last. A copy that was
 * edited on the phone since its last sync holds.
 */
const editedRecord = <Entry extends CustomArabicPoint | ChartStyle>(name: string): SyncedKind<Entry> => ({
  name,
  marks: ({ id, is_del, is_local, modified, top }) => ({
    id,
    isDeleted: is_del === 1,
    rank: top,
    holds: modified === 1 || is_local === 1
  }),
  answer: (record, top) => ({ ...record, top, is_local: 0, is_del: 0, modified: 0 })
})

const sync =
  <Entry extends CustomArabicPoint | ChartStyle>(
    kind: SyncedKind<Entry>
  ): Answer<{ list: Entry[] }, { list: Entry[] }> =>
  ({ db, user, read }) => {
    const { id } = user()
    const { list } = read(v.object({ list: v.array(keptRecord<Entry>({ id: wholeNumber, top: wholeNumber })) }))
    return db.transaction(() => {
      merge(db, id, kind, list)
      return { list: allHeld(db, id, kind) }
    })
  }

export const userRecordAnswers: Answers<UserRecordApi> = {
  '/ArabicPoint/Sync': upToMegabytes(1, sync(editedRecord<CustomArabicPoint>('arabic-point'))),
  '/ChartStyles/Sync': upToMegabytes(1, sync(editedRecord<ChartStyle>('chart-style')))
}

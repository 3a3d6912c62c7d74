import * as v from 'valibot'
import type { ChartStyle, CustomArabicPoint, UserRecordApi } from '@korvani/contract'
import { upToMegabytes, type Answer, type Answers } from '../core/answers'
import { wholeNumber } from '../core/checks'
import { allHeld, arrange, keptRecord, merge, type SyncedKind } from '../core/synced'
import { editsIn, hasMoved, idsOf, memoryOf, remember, withoutRepeats, type UserRecord } from './memory'

/**
 * Phones stamp these whenever they store their list, so stamps don't tell which copy was edited last. A copy that was
 * edited on the phone since its last sync holds.
 */
const editedRecord = <Entry extends UserRecord>(name: string): SyncedKind<Entry> => ({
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
  <Entry extends UserRecord>(kind: SyncedKind<Entry>): Answer<{ list: Entry[] }, { list: Entry[] }> =>
  ({ db, user, read }) => {
    const asking = user()
    const { list } = read(v.object({ list: v.array(keptRecord<Entry>({ id: wholeNumber, top: wholeNumber })) }))
    return db.transaction(() => {
      const memory = memoryOf(db, asking.token, kind.name)
      merge(db, asking.id, kind, withoutRepeats(memory, list))
      if (hasMoved(memory, list)) arrange(db, asking.id, kind, idsOf(list))
      const held = allHeld(db, asking.id, kind)
      remember(db, asking.token, kind.name, { order: idsOf(held), edits: editsIn(list) })
      return { list: held }
    })
  }

export const userRecordAnswers: Answers<UserRecordApi> = {
  '/ArabicPoint/Sync': upToMegabytes(1, sync(editedRecord<CustomArabicPoint>('arabic-point'))),
  '/ChartStyles/Sync': upToMegabytes(1, sync(editedRecord<ChartStyle>('chart-style')))
}

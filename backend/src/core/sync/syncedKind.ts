/**
 * Records that people make on their phones and find again on the others. A phone tells which fields were changed on it,
 * and when; of a field that was changed on two phones the newest holds. A deletion is final, whatever arrives later under
 * that id.
 */
export interface SyncedKind<Entry> {
  name: string
  /** The field with the time of the last change. */
  stamp: keyof Entry & string
  /** The field that tells the place in the list; the highest comes first. */
  rank: keyof Entry & string
  isDeleted: (entry: Entry) => boolean
  /** Whether a phone that doesn't tell changes by field has changed this copy. */
  isChanged: (entry: Entry) => boolean
  /** What phones note about their own copy, as it is once the account holds the record. */
  settled: Partial<Entry>
  /** In characters. */
  longest: number
  /** The field that lists ids, where there is one. */
  members?: keyof Entry & string
}

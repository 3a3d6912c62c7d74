import { Refusal } from './answers'
import type { Database } from './database'

/** More than an astrologer meets in a lifetime, and little enough that nobody else waits for it. */
const mostRecords = 20_000

/**
 * Refuses more synced records of a kind than one account may hold. Deleted ones count, for it is remembered for ever that
 * they are gone. To be asked before the new ones are written, in the same transaction.
 */
export function checkRoom(db: Database, userId: number, kind: string, added: number) {
  if (!added) return
  const { count } = db.get<{ count: number }>(
    'SELECT count(*) AS count FROM synced_records WHERE user_id = ? AND kind = ?',
    userId,
    kind
  ) ?? { count: 0 }
  if (count + added <= mostRecords) return
  throw new Refusal(`云端最多记${mostRecords}条，删除过的也算在内。新加的留在这台设备上，没有同步`)
}

import { Refusal } from './answers'
import type { Database } from './database'

// What strangers may do only so often within a day, under names that the callers give.

const day = 24 * 3_600_000

/** Counted before it is done, so that many at once get no further. The day begins with the first. */
export function countOrRefuse(db: Database, what: string, most: number, refusal: string) {
  const now = Date.now()
  db.run('DELETE FROM daily_counts WHERE began_at <= ?', now - day)
  const { changes } = db.run(
    `INSERT INTO daily_counts (what, count, began_at) VALUES (?, 1, ?)
     ON CONFLICT (what) DO UPDATE SET count = count + 1 WHERE count < ?`,
    what,
    now,
    most
  )
  if (!changes) throw new Refusal(refusal)
}

/** For what turned out harmless after it was counted. */
export function takeBack(db: Database, what: string) {
  db.run('UPDATE daily_counts SET count = count - 1 WHERE what = ?', what)
}

export function countAnew(db: Database, what: string) {
  db.run('DELETE FROM daily_counts WHERE what = ?', what)
}

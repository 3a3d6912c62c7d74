import type { Database } from './database'
import { Refusal } from './handlers'

// What people may do only so often within a day, under names that the callers give.

const day = 24 * 3_600_000

/** Counted before it is done, so that many at once get no further. The day begins with the first. */
export function countOrRefuse(db: Database, what: string, most: number, refusal: string) {
  db.transaction(() => {
    if (countToday(db, what) >= most) throw new Refusal(refusal)
    db.run(
      `INSERT INTO daily_counts (what, count, began_at) VALUES (?, 1, ?)
       ON CONFLICT (what) DO UPDATE SET count = count + 1`,
      what,
      Date.now()
    )
  })
}

function countToday(db: Database, what: string) {
  const now = Date.now()
  // The clock may have been ahead for a while: what lies in the future would count for longer than a day.
  db.run('DELETE FROM daily_counts WHERE began_at <= ? OR began_at > ?', now - day, now)
  return db.get<{ count: number }>('SELECT count FROM daily_counts WHERE what = ?', what)?.count ?? 0
}

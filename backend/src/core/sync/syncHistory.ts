import type { Database } from '../database'

/** Every change has a higher one than those before it. They are times, so that a database from a backup goes on above. */
export const newestVersion = (db: Database, userId: number) =>
  db.get<{ version: number | null }>('SELECT max(version) AS version FROM synced_records WHERE user_id = ?', userId)
    ?.version ?? 0

export const nextVersion = (db: Database, userId: number) => Math.max(newestVersion(db, userId) + 1, Date.now())

/**
 * To be called when the server starts. Between the newest change that is held and this moment nobody can have heard of
 * any: a phone that has is ahead of a database which came from a backup.
 */
export function noteStart(db: Database) {
  db.transaction(() => {
    const now = Date.now()
    // What lies in the future comes from a clock that was ahead.
    db.run('DELETE FROM sync_pauses WHERE until > ?', now)
    db.run(
      `INSERT OR REPLACE INTO sync_pauses (after, until)
       SELECT coalesce(max((SELECT max(version) FROM synced_records WHERE user_id = users.id AND version <= ?1)), 0), ?1
       FROM users`,
      now
    )
  })
}

/** Whether the phone has heard of changes up to this one which the account holds no more. */
export const hasForgotten = (db: Database, userId: number, version: number) =>
  version > newestVersion(db, userId) ||
  Boolean(db.get('SELECT 1 FROM sync_pauses WHERE after < ?1 AND until > ?1', version))

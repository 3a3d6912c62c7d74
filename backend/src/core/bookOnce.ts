import { randomUUID } from 'node:crypto'
import * as v from 'valibot'
import type { Database } from './database'
import { longestPause, type User } from './user'

/**
 * For every answer that moves money, coins or vouchers, or keeps what somebody wrote: when a reply is lost, people tap
 * again. The app sends an id for each press of a button (`onePress` there); `book` runs once for it, in one transaction,
 * and a repeat gets what the first one gave back. A refusal books nothing, so the same press may be tried again.
 *
 *     const { press_id, coins } = read(v.object({ press_id: pressId, coins: wholeNumber }))
 *     return bookOnce(db, user(), press_id, () => { … })
 *
 * What `book` gives back is kept as JSON, for as long as an unused login: an order's number, but no login and nobody's
 * words. Where it may have come to nothing before the user heard of it, `holds` tells so, and the repeat counts as the
 * first.
 */
export function bookOnce<Result>(
  db: Database,
  { id }: Pick<User, 'id'>,
  press: string,
  book: () => Result,
  holds: (first: Result) => boolean = () => true
): Result {
  return db.transaction(() => {
    const first = db.get<{ answer: string }>(
      'SELECT answer FROM bookings WHERE user_id = ? AND press_id = ?',
      id,
      press
    )
    const given = first && { answer: JSON.parse(first.answer) as Result }
    if (given && holds(given.answer)) return given.answer
    const answer = book()
    const now = Date.now()
    db.run('DELETE FROM bookings WHERE booked_at <= ?', now - longestPause)
    db.run(
      'INSERT OR REPLACE INTO bookings (user_id, press_id, answer, booked_at) VALUES (?, ?, ?, ?)',
      id,
      press,
      JSON.stringify(answer ?? null),
      now
    )
    return answer
  })
}

export const pressId = v.pipe(
  v.string('应用有了新版本，请重新打开再试'),
  v.regex(/^[\w-]{16,64}$/, '应用有了新版本，请重新打开再试')
)

/** Where nobody is to be turned away for want of one. What comes without it is done each time. */
export const pressIdIfTold = v.optional(pressId, () => randomUUID())

import { randomInt } from 'node:crypto'
import { Refusal } from '../core/answers'
import type { Database } from '../core/database'
import { avatars } from './avatars'
import { bookCoins } from './coins'
import { createUser, logIn, type User } from './users'

/** What tells one person from another, by the way in which they log in. */
export type Identity = 'tel' | 'email' | 'wx_open_id' | 'tt_open_id'

const coinsOfInvitation = 500

/** The first login makes the account. An invitation then earns coins for both sides. */
export function logInAs(db: Database, identity: Identity, value: string, inviteCode = ''): User {
  const known = db.get<{ id: number }>(`SELECT id FROM users WHERE ${identity} = ? AND ${identity} <> ''`, value)
  if (known) return logIn(db, known.id)
  return db.transaction(() => {
    const code = inviteCode.trim().toUpperCase()
    const inviter = code && db.get<{ id: number }>('SELECT id FROM users WHERE invite_code = ?', code)
    if (code && !inviter) throw new Refusal('没有这个邀请码，请检查一下，或者留空')
    const user = createUser(db, { [identity]: value, avatar_url: avatars[randomInt(avatars.length)] })
    if (inviter) {
      bookCoins(db, user.id, 'invited', coinsOfInvitation)
      bookCoins(db, inviter.id, 'inviting', coinsOfInvitation)
    }
    return user
  })
}

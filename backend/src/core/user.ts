import { createHash } from 'node:crypto'
import type { LoginInfo } from '@korvani/contract'
import type { Database } from './database'

export type Profile = Omit<LoginInfo['user'], 'id' | 'coin_num' | 'invite_code'>

/** Who is logged in. */
export interface User extends Profile {
  id: number
  invite_code: string
  /** The end of the membership, in seconds since 1970. */
  member_until: number
  /** The login that the user came with. */
  token: string
}

/** Those who run Korvani. */
export const isStaff = ({ type }: Pick<User, 'type'>) => type > 90

export function userOf(db: Database, token: string): User | undefined {
  const user = db.get<Omit<User, 'token'>>(
    'SELECT users.* FROM logins JOIN users ON users.id = user_id WHERE token_hash = ?',
    tokenHash(token)
  )
  return user && { ...user, token }
}

/** Whoever reads the database cannot log in with what stands there. */
export const tokenHash = (token: string) => createHash('sha256').update(token).digest('base64url')

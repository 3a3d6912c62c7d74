import type { LoginInfo } from '@korvani/contract'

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

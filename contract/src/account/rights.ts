import type { LoginInfo } from './account'

/** What only some users may do: the `type` of an account says who. */
const rights = {
  /** To find 名人库 and 研究库 on their own page. */
  libraries: (type: number) => type > 90 || (type >= 11 && type <= 25),
  /** To add to 名人库, and to change there what they have added. */
  fillLibrary: (type: number) => type > 90 || (type >= 21 && type <= 25),
  /** To change there what others have added. */
  editLibrary: (type: number) => type > 90,
  income: (type: number) => type >= 90,
  /** To give coins and vouchers to a user. */
  presents: (type: number) => type >= 80,
  /** To answer what users write to the service. */
  messages: (type: number) => type >= 80,
  /** To take the wishes of others from the wall. */
  wishes: (type: number) => type >= 80
}

export const hasRight = (user: Pick<LoginInfo['user'], 'type'> | undefined, right: keyof typeof rights) =>
  rights[right](user?.type ?? 0)

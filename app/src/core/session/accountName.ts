import type { LoginInfo } from '@korvani/contract'
import { s2t } from '../words/s2t'

/** By what the user knows the account: the number or address, half hidden from whoever looks on. */
export function accountName({ tel, wx_open_id, tt_open_id, email }: LoginInfo['user']) {
  if (tel) return hideTel(tel)
  return wx_open_id || tt_open_id ? s2t('小程序账号') : hideEmail(email)
}

const hideEmail = (email: string) => email.replace(/^(.).*@/, '$1***@')

export const hideTel = (tel: string) => `${tel.slice(0, 3)}****${tel.slice(7)}`

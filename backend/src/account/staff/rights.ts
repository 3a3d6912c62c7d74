import { hasRight } from '@korvani/contract'
import { Refusal } from '../../core/handlers'
import type { User } from '../../core/user'

const refusals = {
  income: '收入只对管理员开放',
  presents: '赠送只对管理员开放',
  messages: '客服留言只对管理员开放'
}

export function checkRight(user: User, right: keyof typeof refusals) {
  if (!hasRight(user, right)) throw new Refusal(refusals[right])
}

import { Refusal } from '../../core/handlers'
import type { User } from '../../core/user'

/** From which type of users on. */
const rights = {
  income: { type: 90, refused: '收入只对管理员开放' },
  presents: { type: 80, refused: '赠送只对管理员开放' },
  messages: { type: 80, refused: '客服留言只对管理员开放' }
}

export function checkRight(user: User, right: keyof typeof rights) {
  const { type, refused } = rights[right]
  if (user.type < type) throw new Refusal(refused)
}

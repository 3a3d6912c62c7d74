import * as v from 'valibot'
import type { ActivityApi } from '@korvani/contract'
import { Refusal, type Answers } from '../core/answers'
import { wholeNumber } from '../core/checks'
import { programme } from './programme'

export const activityAnswers: Answers<ActivityApi> = {
  '/Activity/Info': ({ db, visitor, read }) => {
    const { id } = read(activityId)
    const joined = db.get<{ user_id: number }>(
      'SELECT user_id FROM activity_members WHERE activity_id = ? AND user_id = ?',
      id,
      visitor()?.id ?? 0
    )
    return { ...announced(id), user_id: joined?.user_id ?? 0 }
  },

  '/Activity/Buy': ({ db, user, read }) => {
    const asking = user()
    const { id } = read(activityId)
    const { status, pay_type } = announced(id)
    if (status !== 1) throw new Refusal('该活动不可报名')
    if (pay_type === 2) throw new Refusal('该活动需要付费报名')
    db.run('INSERT OR IGNORE INTO activity_members (activity_id, user_id) VALUES (?, ?)', id, asking.id)
    return null
  }
}

const activityId = v.object({ id: wholeNumber })

function announced(id: number) {
  const activity = programme[id]
  if (!activity) throw new Refusal('没有找到这个活动')
  return activity
}

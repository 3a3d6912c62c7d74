import * as v from 'valibot'
import type { ActivityApi } from '@korvani/contract'
import { Refusal, type Answers } from '../core/answers'
import { wholeNumber } from '../core/checks'
import { isMember, joinActivity } from './members'
import { announced } from './programme'

export const activityAnswers: Answers<ActivityApi> = {
  '/Activity/Info': ({ db, visitor, read }) => {
    const { id, ...activity } = announced(read(activityId).id)
    const asking = visitor()
    return { ...activity, user_id: asking && isMember(db, id, asking.id) ? asking.id : 0 }
  },

  '/Activity/Buy': ({ db, user, read }) => {
    const asking = user()
    const { id, status, pay_type } = announced(read(activityId).id)
    if (status !== 1) throw new Refusal('该活动不可报名')
    if (pay_type === 2) throw new Refusal('该活动需要付费报名')
    joinActivity(db, id, asking.id)
    return null
  }
}

const activityId = v.object({ id: wholeNumber })

import * as v from 'valibot'
import { activityPayments, signUps, type ActivityApi, type ActivityItem, type PageOf } from '@korvani/contract'
import { wholeNumber } from '../../core/checks'
import type { Database } from '../../core/database'
import { Refusal, type Handlers } from '../../core/handlers'
import { pageOf, searchShape, withWords } from '../../core/paging'
import { isMember, joinActivity } from './members'
import { announced, programme, type Activity } from './programme'

export const activityHandlers: Handlers<ActivityApi> = {
  '/Activity/List': ({ db, visitor, read }) => listOf(db, programme(), visitor()?.id, read(v.object(searchShape))),

  '/Activity/MyList': ({ db, user, read }) => {
    const { id } = user()
    const joined = programme().filter((activity) => isMember(db, activity.id, id))
    return listOf(db, joined, id, read(v.object(searchShape)))
  },

  '/Activity/Info': ({ db, visitor, read }) => {
    const { id, ...activity } = announced(read(activityId).id)
    const asking = visitor()
    return { ...activity, user_id: asking && isMember(db, id, asking.id) ? asking.id : 0 }
  },

  '/Activity/Buy': ({ db, user, read }) => {
    const asking = user()
    const { id, status, pay_type } = announced(read(activityId).id)
    if (status !== signUps.open) throw new Refusal('该活动不可报名')
    if (pay_type === activityPayments.paid) throw new Refusal('该活动需要付费报名')
    joinActivity(db, id, asking.id)
    return null
  }
}

const activityId = v.object({ id: wholeNumber })

function listOf(
  db: Database,
  activities: Activity[],
  userId: number | undefined,
  { search, ...page }: { search: string; page: number; num: number }
): PageOf<ActivityItem> {
  const { list, total } = pageOf(
    withWords(activities, search, ({ title, sub_title }) => `${title}\n${sub_title}`),
    page
  )
  return {
    list: list.map(({ id, title, sub_title, datetime, desc_tag, cover, status }) => ({
      id,
      title,
      sub_title,
      datetime,
      desc_tag,
      cover,
      status,
      user_id: userId && isMember(db, id, userId) ? userId : 0
    })),
    total
  }
}

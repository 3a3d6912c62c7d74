import * as v from 'valibot'
import type { BirthApi, BirthGroup, ServerBirthInfo } from '@korvani/contract'
import { Refusal, upToMegabytes, type Answers } from '../core/answers'
import { text, wholeNumber } from '../core/checks'
import { allHeld, keptRecord, merge } from '../core/synced'
import { birthOfCode, newCodeText } from './codes'
import { acceptBirth, checkInvitation, newInvitation } from './invitations'
import { births, groups } from './kinds'
import { birthShape } from './shape'

const stamp = v.nullish(wholeNumber, 0)
const sentBirths = v.array(keptRecord<ServerBirthInfo>({ id: wholeNumber, update_time: stamp }))
/** A folder may hold all of somebody's thousands of records. */
const sentGroups = v.array(
  keptRecord<BirthGroup>({ id: wholeNumber, ids: v.array(wholeNumber), updateTime: stamp }, 200_000)
)
const token = v.object({ token: text(100) })

export const birthAnswers: Answers<BirthApi> = {
  '/Birth/Upload': upToMegabytes(1, ({ db, user, read }) => {
    const { id } = user()
    const sent = read(v.object({ list: v.optional(sentBirths, []), group_list: v.optional(sentGroups, []) }))
    const [gone] = db.transaction(() => [merge(db, id, births, sent.list), merge(db, id, groups, sent.group_list)])
    if (gone?.length) throw new Refusal('这份档案已在另一台设备上删除，修改没有保存到云端')
    return null
  }),

  '/Birth/Sync': upToMegabytes(8, ({ db, user, read }) => {
    const { id } = user()
    const sent = read(v.object({ list: sentBirths, group_list: sentGroups }))
    return db.transaction(() => {
      merge(db, id, births, sent.list)
      merge(db, id, groups, sent.group_list)
      return { list: allHeld(db, id, births), group_list: allHeld(db, id, groups) }
    })
  }),

  '/Birth/GetCodeString': ({ db, read, askedFrom }) => newCodeText(db, read(birthShape), askedFrom),

  '/Birth/GetByCode': ({ db, read }) => ({
    birth_info: birthOfCode(db, read(v.object({ data: v.string() })).data)
  }),

  '/Birth/GetSendBirthToken': ({ db, user }) => newInvitation(db, user().id),

  '/Birth/CheckSendBirthToken': ({ db, read }) => {
    checkInvitation(db, read(token).token)
    return null
  },

  '/Birth/SendBirthToInviteCode': ({ db, read }) => {
    const sent = read(v.object({ ...token.entries, birth_list: v.pipe(v.array(birthShape), v.length(1)) }))
    for (const birth of sent.birth_list) acceptBirth(db, sent.token, birth)
    return null
  }
}

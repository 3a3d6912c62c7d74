import * as v from 'valibot'
import type { BirthApi, BirthGroup, ServerBirthInfo } from '@korvani/contract'
import { text, wholeNumber } from '../core/checks'
import { Refusal, upToMegabytes, type Handlers } from '../core/handlers'
import { noRoom } from '../core/recordLimit'
import { merge, sentRecords, synchronise, syncing } from '../core/sync/synced'
import { birthOfCode, newCodeText } from './codes'
import { acceptBirth, checkInvitation, newInvitation } from './invitations'
import { births, groups } from './kinds'
import { birthShape } from './shape'

const stamp = v.nullish(wholeNumber, 0)
const sentBirths = sentRecords<ServerBirthInfo>({ update_time: stamp })
const sentGroups = sentRecords<BirthGroup>({ ids: v.array(wholeNumber), updateTime: stamp })
const token = v.object({ token: text(100) })

export const birthHandlers: Handlers<BirthApi> = {
  '/Birth/Upload': upToMegabytes(1, ({ db, user, read }) => {
    const { id } = user()
    const sent = read(v.object({ list: v.optional(sentBirths, []), group_list: v.optional(sentGroups, []) }))
    const [{ gone, tooLong, tooMany }, ofGroups] = db.transaction(
      () => [merge(db, id, births, sent.list), merge(db, id, groups, sent.group_list)] as const
    )
    if (gone.length) throw new Refusal('这份档案已在另一台设备上删除，修改没有保存到云端')
    if (tooLong.length) throw new Refusal('这份档案的内容太长，没有保存到云端')
    if (ofGroups.tooLong.length) throw new Refusal('文件夹里的档案太多，没有保存到云端')
    if (tooMany.length || ofGroups.tooMany.length) throw new Refusal(noRoom)
    return null
  }),

  '/Birth/Sync': upToMegabytes(8, ({ db, user, read }) => {
    const { id } = user()
    const sent = read(v.object({ list: sentBirths, group_list: sentGroups, ...syncing.entries }))
    return synchronise(db, id, sent, (exchange) => ({
      list: exchange('list', births, sent.list),
      group_list: exchange('group_list', groups, sent.group_list)
    }))
  }),

  '/Birth/GetCodeString': ({ db, read, visitor, askedFrom }) => newCodeText(db, read(birthShape), visitor(), askedFrom),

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

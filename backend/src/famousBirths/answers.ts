import * as v from 'valibot'
import type { FamousBirthApi, FamousNotes, ServerBirthInfo } from '@korvani/contract'
import { birthShape } from '../births/shape'
import { Refusal, type Answers } from '../core/answers'
import { text, wholeNumber } from '../core/checks'
import type { User } from '../account/users'

export const famousBirthAnswers: Answers<FamousBirthApi> = {
  '/BirthFamous/Get': ({ db, user, read }) => {
    user()
    const { id } = read(v.object({ id: wholeNumber }))
    const row = db.get<{ info: string; notes: string; user_id: number | null; nick_name: string | null }>(
      `SELECT info, notes, user_id, nick_name FROM famous_births
       LEFT JOIN users ON users.id = user_id WHERE famous_births.id = ?`,
      id
    )
    if (!row) throw new Refusal('没有找到这份名人档案')
    const info = JSON.parse(row.info) as ServerBirthInfo
    return {
      ...(JSON.parse(row.notes) as FamousNotes),
      info: { ...info, id },
      user_id: row.user_id ?? 0,
      user_name: row.nick_name ?? 'Korvani',
      remark: info.remark ?? ''
    }
  },

  '/BirthFamous/Create': ({ db, user, read }) => {
    const author = user()
    if (!fillsLibrary(author)) throw new Refusal('你没有编辑名人库的权限')
    const { birth_info, ...notes } = read(sentRecord)
    if (!birth_info.name.trim()) throw new Refusal('请填写名称')
    db.run(
      'INSERT INTO famous_births (user_id, info, notes) VALUES (?, ?, ?)',
      author.id,
      JSON.stringify({ ...birth_info, is_local: 0, is_del: 0, is_top: 0 }),
      JSON.stringify(notes)
    )
    return null
  }
}

const fillsLibrary = ({ type }: User) => type > 90 || (type >= 21 && type <= 25)

/** What the record menu and an emptied field leave out is empty. */
const words = (longest: number) => v.nullish(text(longest), '')
const minutes = v.nullish(v.pipe(wholeNumber, v.minValue(0), v.maxValue(999)), 0)

const sentRecord = v.object({
  birth_info: birthShape,
  accuracy: v.nullish(v.pipe(wholeNumber, v.minValue(0), v.maxValue(100)), 0),
  datetime_range: words(100),
  minute_minus: minutes,
  minute_add: minutes,
  brief: words(50),
  desc: words(5000),
  occupation: words(500),
  education: words(500),
  health: words(500),
  wealth: words(500),
  society: words(500),
  marriage: words(500),
  love: words(500),
  data_source: words(50)
})

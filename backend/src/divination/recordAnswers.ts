import * as v from 'valibot'
import type { DivinationKind, DivinationParams, DivinationRecordApi } from '@korvani/contract'
import type { Answer, Answers } from '../core/answers'
import { text, wholeNumber } from '../core/checks'
import { pageShape } from '../core/paging'
import { hexagramAnswers } from './hexagrams/answers'
import { liurenAnswers } from './liuren/answers'
import { qimenAnswers } from './qimen/answers'
import { deleteDivination, listDivinations, remarkOf, saveDivination, toldSaved } from './records'
import { taiyiAnswers } from './taiyi/answers'

type Sent<Kind extends DivinationKind> = DivinationParams[Kind] & { user_divination_id: number; question: string }

/**
 * What was asked is kept as it was sent, for the page that made it. The record's own id stays out: a page that is opened
 * again with these fields would send it instead of its newer one. What has no answer, as a damaged link may bring it, could
 * never be shown again.
 */
const save =
  <Kind extends DivinationKind>(
    type: Kind,
    answer: Answer<DivinationParams[Kind], object>
  ): Answer<Sent<Kind>, number> =>
  async (asked) => {
    const { db, user, readPart } = asked
    const { id } = user()
    await answer(asked)
    const { user_divination_id, question, ...params } = readPart(savedShape)
    const saved = saveDivination(db, id, user_divination_id, {
      type,
      question,
      params: params as unknown as DivinationParams[Kind]
    })
    return toldSaved(user_divination_id, saved)
  }

const savedShape = v.pipe(
  v.looseObject({ user_divination_id: wholeNumber, question: text(200) }),
  v.check((record) => JSON.stringify(record).length <= 5000, '内容太长，无法保存')
)
const idShape = v.object({ id: wholeNumber })
const kindOrAll = v.picklist([0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10])

export const divinationRecordAnswers: Answers<DivinationRecordApi> = {
  '/ChineseDivination/SaveYi': save(4, hexagramAnswers['/ChineseDivination/GetGua']),
  '/ChineseDivination/SaveLiuyao': save(5, hexagramAnswers['/ChineseDivination/GetLiuyao']),
  '/ChineseDivination/SaveMeihua': save(6, hexagramAnswers['/ChineseDivination/GetMeihua']),
  '/ChineseDivination/SaveLiuren': save(7, liurenAnswers['/ChineseDivination/GetLiuren']),
  '/ChineseDivination/SaveQimen': save(8, qimenAnswers['/ChineseDivination/GetQimen']),
  '/ChineseDivination/SaveTaiyi': save(9, taiyiAnswers['/ChineseDivination/GetTaiyi']),

  '/UserDivination/MyList': ({ db, user, read }) =>
    listDivinations(db, user().id, read(v.object({ ...pageShape, type: kindOrAll, search: text(100) }))),
  '/UserDivination/Del': ({ db, user, read }) => {
    deleteDivination(db, user().id, read(idShape).id)
    return null
  },
  '/UserDivination/Info': ({ db, user, read }) => ({ remark: remarkOf(db, user().id, read(idShape).id) })
}

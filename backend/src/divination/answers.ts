import * as v from 'valibot'
import type { DivinationApi } from '@korvani/contract'
import type { Answers } from '../core/answers'
import { extraLine, hexagram, hexagramText } from './hexagrams'
import { liurenAnswers } from './liuren/answers'
import { qimenAnswers } from './qimen/answers'
import { divinationRecordAnswers } from './recordAnswers'

const guaShape = v.object({ num: v.pipe(v.number(), v.integer(), v.minValue(1), v.maxValue(64)) })

/** One entry a method. */
export const divinationAnswers: Answers<DivinationApi> = {
  '/ChineseDivination/GetGua': ({ readPart }) => {
    const found = hexagram(readPart(guaShape).num)
    return { num: found.num, gua_num: found.lines, ...hexagramText(found), ...extraLine(found) }
  },
  ...liurenAnswers,
  ...qimenAnswers,
  ...divinationRecordAnswers
}

import type { DivinationApi } from '@korvani/contract'
import type { Answers } from '../core/answers'
import { hearing } from './heard'
import { hexagramAnswers } from './hexagrams/answers'
import { liurenAnswers } from './liuren/answers'
import { qimenAnswers } from './qimen/answers'
import { divinationRecordAnswers } from './recordAnswers'
import { taiyiAnswers } from './taiyi/answers'

/** One entry a method. */
export const divinationAnswers: Answers<DivinationApi> = {
  ...hearing({ ...hexagramAnswers, ...liurenAnswers, ...qimenAnswers, ...taiyiAnswers }),
  ...divinationRecordAnswers
}

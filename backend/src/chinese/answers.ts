import type { ChineseApi } from '@korvani/contract'
import type { Answers } from '../core/answers'
import { baziAnswers } from './bazi/answers'

/** One entry a system. */
export const chineseAnswers: Answers<ChineseApi> = {
  ...baziAnswers
}

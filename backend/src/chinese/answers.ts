import type { ChineseApi } from '@korvani/contract'
import type { Answers } from '../core/answers'
import { baziAnswers } from './bazi/answers'
import { cetianAnswers } from './cetian/answers'
import { mansionAnswers } from './xingxiu/answers'
import { zeriAnswers } from './zeri/answers'
import { zhengyuAnswers } from './zhengyu/answers'
import { ziweiAnswers } from './ziwei/answers'
import { zipingAnswers } from './ziping/answers'

/** One entry a system. */
export const chineseAnswers: Answers<ChineseApi> = {
  ...baziAnswers,
  ...mansionAnswers,
  ...zhengyuAnswers,
  ...ziweiAnswers,
  ...zipingAnswers,
  ...cetianAnswers,
  ...zeriAnswers
}

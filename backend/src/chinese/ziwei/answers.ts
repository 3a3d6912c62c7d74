import type { ZwdsApi } from '@korvani/contract'
import type { Answers } from '../../core/answers'
import { chineseBirthShape, chineseTransitShape } from '../request'
import { ziweiChart } from './chart'
import { periodShape } from './lookedAt'
import { ziweiSettingsShape } from './settings'

export const ziweiAnswers: Answers<ZwdsApi> = {
  '/Zwds/Natal': ({ readPart }) =>
    ziweiChart(
      readPart(chineseBirthShape),
      readPart(chineseTransitShape),
      readPart(ziweiSettingsShape),
      readPart(periodShape)
    )
}

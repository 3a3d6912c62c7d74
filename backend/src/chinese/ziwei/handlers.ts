import type { ZwdsApi } from '@korvani/contract'
import type { Handlers } from '../../core/handlers'
import { chineseBirthShape, chineseTransitShape } from '../request'
import { ziweiChart } from './chart'
import { periodShape } from './lookedAt'
import { ziweiSettingsShape } from './settings'

export const ziweiHandlers: Handlers<ZwdsApi> = {
  '/Zwds/Natal': ({ readPart }) =>
    ziweiChart(
      readPart(chineseBirthShape),
      readPart(chineseTransitShape),
      readPart(ziweiSettingsShape),
      readPart(periodShape)
    )
}

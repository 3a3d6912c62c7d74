import type { ZhengyuApi } from '@korvani/contract'
import type { Answers } from '../../core/answers'
import { chineseBirthShape, chineseTransitShape, timeShape } from '../request'
import { arcHouseShape, limitShape, zhengyuWayShape } from './request'
import { doubleChart } from './transit'

export const zhengyuAnswers: Answers<ZhengyuApi> = {
  '/Zhengyu/GetTransit': ({ readPart }) => {
    const birth = readPart(chineseBirthShape)
    const moment = { ...readPart(chineseTransitShape), sex: birth.isMale ? 1 : 2 }
    const settings = { ...readPart(timeShape), ...readPart(zhengyuWayShape) }
    return doubleChart(birth, moment, moment, { ...settings, ...readPart(limitShape), ...readPart(arcHouseShape) })
  }
}

import type { ZeriApi } from '@korvani/contract'
import type { Handlers } from '../../core/handlers'
import { chineseBirthShape, timeShape } from '../request'
import { zhengyuWayShape } from '../zhengyu/request'
import { selectionChart } from './chart'
import { selectionShape } from './request'

export const zeriHandlers: Handlers<ZeriApi> = {
  '/Zeri/Natal': ({ readPart }) => {
    const settings = { ...readPart(timeShape), ...readPart(zhengyuWayShape), ...readPart(selectionShape).zeri_settings }
    return selectionChart(readPart(chineseBirthShape), settings)
  }
}

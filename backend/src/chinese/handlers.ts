import type { ChineseApi } from '@korvani/contract'
import type { Handlers } from '../core/handlers'
import { baziHandlers } from './bazi/handlers'
import { cetianHandlers } from './cetian/handlers'
import { mansionHandlers } from './xingxiu/handlers'
import { zeriHandlers } from './zeri/handlers'
import { zhengyuHandlers } from './zhengyu/handlers'
import { zipingHandlers } from './ziping/handlers'
import { ziweiHandlers } from './ziwei/handlers'

export const chineseHandlers: Handlers<ChineseApi> = {
  ...baziHandlers,
  ...mansionHandlers,
  ...zhengyuHandlers,
  ...ziweiHandlers,
  ...zipingHandlers,
  ...cetianHandlers,
  ...zeriHandlers
}

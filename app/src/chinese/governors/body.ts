import type { ZhengyuWayBody } from '@korvani/contract'
import { fieldsOf } from '@/core/requests/fieldsOf'
import { zhengyuCalcTypeArr } from './options'
import type { ZhengyuSettings } from './store/zhengyu'

/** How the user wants the governors to be calculated, as every chart of theirs is asked for. */
export const wayBody = (settings: ZhengyuSettings): ZhengyuWayBody => ({
  calc_type: zhengyuCalcTypeArr[settings.calcType]?.id ?? 0,
  ...fieldsOf(
    settings,
    'xingxiuFixedStarType',
    'riseSetType',
    'mingType',
    'mingZhi',
    'shenType',
    'dayNightType',
    'childLimitType',
    'nodeTrue',
    'lilithTrue',
    'nodeType',
    'hasArabic'
  )
})

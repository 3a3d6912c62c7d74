import type { ZhengyuWayBody } from '@korvani/contract'
import { zhengyuCalcTypeArr } from './options'
import type { ZhengyuSettings } from './store/zhengyu'

/** How the user wants the governors to be calculated, as every chart of theirs is asked for. */
export const wayBody = (settings: ZhengyuSettings): ZhengyuWayBody => ({
  calc_type: zhengyuCalcTypeArr[settings.calcType]?.id ?? 0,
  xingxiu_fixed_star_type: settings.xingxiuFixedStarType,
  rise_set_type: settings.riseSetType,
  ming_type: settings.mingType,
  ming_zhi: settings.mingZhi,
  shen_type: settings.shenType,
  day_night_type: settings.dayNightType,
  child_limit_type: settings.childLimitType,
  node_true: settings.nodeTrue,
  lilith_true: settings.lilithTrue,
  node_type: settings.nodeType,
  has_arabic: settings.hasArabic
})

import type { ChineseTimeBody } from '@korvani/contract'

/** How the settings of a system reckon the time of birth, as its charts are asked for. */
export const timeBody = (settings: {
  nextDayZiShi: boolean
  jieqiType: number
  isDelta: boolean
  isMean: boolean
}): ChineseTimeBody => ({
  next_day_zi_shi: settings.nextDayZiShi,
  jieqi_type: settings.jieqiType,
  is_delta: settings.isDelta,
  is_mean: settings.isMean
})

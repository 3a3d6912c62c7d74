import type { ChineseBirthBody, ChineseTimeBody } from '@korvani/contract'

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

/** People count their age from the year that stands in the record, whatever the kind of time. */
export const birthYearOf = ({ date }: Pick<ChineseBirthBody, 'date'>) => Number(date.slice(0, 4))

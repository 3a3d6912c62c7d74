import type { ChineseBirthBody, ChineseTimeBody, LunarDate, Sizhu, SolarDate, StemBranch } from '@korvani/contract'
import { fieldsOf } from '@/core/requests/fieldsOf'
import { lunarDateLine, solarDateLine } from '../names'

/** How the settings of a system reckon the time of birth, as its charts are asked for. */
export const timeBody = (settings: {
  nextDayZiShi: boolean
  jieqiType: number
  isDelta: boolean
  isMean: boolean
}): ChineseTimeBody => fieldsOf(settings, 'nextDayZiShi', 'jieqiType', 'isDelta', 'isMean')

/** People count their age from the year that stands in the record, whatever the kind of time. */
export const birthYearOf = ({ date }: Pick<ChineseBirthBody, 'date'>) => Number(date.slice(0, 4))

/** For which birth a chart was asked for, and in which kind of time. */
export type AskedBirth = Pick<ChineseBirthBody & ChineseTimeBody, 'date' | 'time' | 'is_mean' | 'is_delta'>

/** The birth by the clock, in the kind of time that the chart reckons in, and in the lunar calendar. */
export function birthDates(
  asked: AskedBirth,
  chart: { solar_date: SolarDate; lunar_date_next: LunarDate; sizhu: Sizhu<StemBranch> }
) {
  const solar = solarDateLine(chart.solar_date)
  return [
    ['阳历', `${asked.date} ${asked.time.slice(0, 5)}`],
    ...(asked.is_mean ? [['平太阳时', solar]] : []),
    ...(asked.is_delta ? [['真太阳时', solar]] : []),
    // Without summer time, which the clock may have shown.
    ...(asked.is_mean || asked.is_delta ? [] : [['标准时', solar]]),
    ['阴历', lunarDateLine(chart.lunar_date_next, chart.sizhu.hour_zhu.zhi)]
  ]
}

import type { ZhengyuMansion, ZhengyuMarker, ZhengyuPillars, ZhengyuReply, SolarTerm } from '@korvani/contract'
import { jieqiNames, lunarDateLine, padZero, zhiNames } from '../../names'
import { formatZhengyuDegree } from '../degrees'
import { signZhi } from '../tables'

// The lines of the panel that join several things.

/** 甲辰年闰四月初一子时（昼） */
export const lunarText = ({ lunar_date_next, sizhu }: ZhengyuPillars, isDay: boolean) =>
  `${lunarDateLine(lunar_date_next, sizhu.hour_zhu.zhi)}（${isDay ? '昼' : '夜'}）`

/** A line may end between two terms, but not within one. */
const termText = ({ jieqi, month, day, hour, minute }: SolarTerm) =>
  `${jieqiNames[jieqi]}${padZero(month, 2)}-\u2060${padZero(day, 2)}\u00a0${padZero(hour, 2)}:${padZero(minute, 2)}`

/** The solar terms around the birth. */
export const termsText = ({ bazi_date: { previous_jie, zhongqi, next_jie } }: ZhengyuReply['bazi_data']) =>
  [previous_jie, zhongqi, next_jie].map(termText).join(' ')

/** Where life or body stands, by palace and by mansion. */
export function markerText(marker: ZhengyuMarker | undefined, mansions: readonly ZhengyuMansion[], degreeType: number) {
  const mansion = marker && mansions[marker.xingxiu]
  if (!mansion) return undefined
  const inSign = `${zhiNames[signZhi(marker.sign)]} ${formatZhengyuDegree(marker.degree, degreeType)}`
  const inMansion = formatZhengyuDegree(marker.xingxiu_degree, degreeType)
  return `${inSign}   ${mansion.name}${mansion.planet_name} ${inMansion}`
}

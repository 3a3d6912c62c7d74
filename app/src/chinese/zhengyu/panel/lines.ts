import type {
  ZhengyuMansion,
  ZhengyuMarker,
  ZhengyuPillars,
  ZhengyuPlace,
  ZhengyuReply,
  SolarTerm
} from '@korvani/contract'
import { ganzhiNames, jieqiNames, lunarDateLine, padZero, zhiNames } from '../../names'
import { formatZhengyuDegree } from '../degrees'
import { branchList } from '../limitWords'
import { signZhi } from '../tables'

// The lines of the panel that join several things.

/** 甲辰年闰四月初一子时（昼） */
export const lunarText = ({ lunar_date_next, sizhu }: ZhengyuPillars, isDay: boolean) =>
  `${lunarDateLine(lunar_date_next, sizhu.hour_zhu.zhi)}（${isDay ? '昼' : '夜'}）`

/** A line may end between two terms, but not within one. */
const termText = ({ jieqi, month, day, hour, minute }: SolarTerm) =>
  `${jieqiNames[jieqi]}${padZero(month, 2)}-${padZero(day, 2)}\u00a0${padZero(hour, 2)}:${padZero(minute, 2)}`

/** The solar terms around the birth. */
export const termsText = ({ bazi_date: { previous_jie, zhongqi, next_jie } }: ZhengyuReply['bazi_data']) =>
  [previous_jie, zhongqi, next_jie].map(termText).join(' ')

/** Which branches the life has reached, the year's pillar and the age. */
export function limitText({ transit_limit: limit, transit_data }: ZhengyuReply) {
  if (limit.degree === undefined) return ''
  return [
    limit.child_limit_zhi === undefined ? '' : `童限-${zhiNames[limit.child_limit_zhi]}`,
    `小限-${zhiNames[limit.small_limit_zhi]}`,
    `月限-${zhiNames[limit.month_limit_zhi]}`,
    limit.fly_limit_zhi.length ? `飞限-${branchList(limit.fly_limit_zhi)}` : '',
    ganzhiNames[transit_data.sizhu.year_zhu.ganzhi],
    `${limit.index + 1}岁`
  ]
    .filter(Boolean)
    .join('   ')
}

/** Where life or body stands, by palace and by mansion. */
export function markerText(marker: ZhengyuMarker | undefined, mansions: readonly ZhengyuMansion[], degreeType: number) {
  const mansion = marker && mansions[marker.xingxiu]
  if (!mansion) return undefined
  const inSign = `${zhiNames[signZhi(marker.sign)]} ${formatZhengyuDegree(marker.degree, degreeType)}`
  const inMansion = formatZhengyuDegree(marker.xingxiu_degree, degreeType)
  return `${inSign}   ${mansion.name}${mansion.planet_name} ${inMansion}`
}

/** Where a limit stands, by palace and by mansion. */
export const placeText = (place: ZhengyuPlace, { xingxiu_list }: ZhengyuReply, degreeType: number) =>
  [
    zhiNames[place.zhi],
    formatZhengyuDegree(place.house_degree, degreeType),
    xingxiu_list[place.xingxiu]?.name,
    formatZhengyuDegree(place.xingxiu_degree, degreeType)
  ].join(' ')

export const childLimitText = ({ year, month, day, date }: ZhengyuReply['child_limit']) =>
  `${year}年${month}个月${day}天 出限：${date}`

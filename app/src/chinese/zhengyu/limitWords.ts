import type { ZhengyuPlanet, ZhengyuReply, ZhengyuYear } from '@korvani/contract'
import { ganzhiNames, zhiNames } from '../names'
import { isLimitSameDegree } from './degrees'
import { shownPoints } from './shownPoints'
import type { ZhengyuSettings } from './store/zhengyu'
import { zhengyuPlanetTable } from './tables'

// What is said about the limits that a life has reached.

export const branchList = (branches: readonly number[]) => branches.map((branch) => zhiNames[branch]).join(',')

/** What a tap on a year tells. */
export const yearWords = (year: ZhengyuYear) =>
  [
    `${year.year}${ganzhiNames[year.year_gan_zhi]} ${year.age}岁 `,
    year.child_limit_zhi === undefined ? '' : ` 童限：${zhiNames[year.child_limit_zhi]}`,
    ` 小限：${zhiNames[year.small_limit_zhi]}`,
    year.fly_limit_zhi.length ? ` 飞限：${branchList(year.fly_limit_zhi)}` : ''
  ].join('')

/** The points of the birth that the user sees, as far as they fit. */
const abbrsOf = (chart: ZhengyuReply, settings: ZhengyuSettings, fits: (point: ZhengyuPlanet) => boolean) =>
  shownPoints(chart.planets2, settings)
    .flatMap((point) => (fits(point) ? (zhengyuPlanetTable.get(point.name)?.abbr ?? []) : []))
    .join(',')

/** The planet whose mansion the limit goes through, and the points of the birth that stand in its mansions. */
export function mansionCompany(chart: ZhengyuReply, settings: ZhengyuSettings) {
  const rulerOf = (mansion: number | undefined) => chart.xingxiu_list[mansion ?? -1]?.planet_name
  const ruler = rulerOf(chart.transit_limit.degree_obj?.xingxiu)
  const found = ruler && abbrsOf(chart, settings, ({ xingxiu }) => rulerOf(xingxiu) === ruler)
  return found ? `躔${ruler} ${found}` : ''
}

/** The points of the birth that stand at the degree of the limit. */
export function degreeCompany(chart: ZhengyuReply, settings: ZhengyuSettings) {
  const reached = chart.transit_limit.degree_obj?.house_degree
  if (reached === undefined) return ''
  const found = abbrsOf(chart, settings, ({ house_degree }) => isLimitSameDegree(house_degree, reached, settings))
  return found && `顶星 ${found}`
}

import type { LiurenReply } from '@korvani/contract'
import type { ChineseMoment } from '../../chinese/chineseMoment'
import { branchNames, mod, stemNames, voidBranches } from '../../chinese/cycle'
import { type AskedMoment, momentData, stemWithinTen } from '../moment'
import { relativeOf } from '../relatives'
import { generalsOf, heavenOver, type Lessons, lessonsOf } from './plate'
import { descriptionOf } from './reading'
import { transmissionsOf } from './transmissions'

export interface LiurenWish {
  /** The branch of another hour than that of the clock. */
  hour?: number
  /** The month's general, where somebody has chosen one. */
  general?: number
  /** 0 the noble one of the day from 卯 to 申, 1 always that of the day, 2 that of the night. */
  nobleType: number
}

export function liurenChart(moment: AskedMoment, born: ChineseMoment | undefined, wish: LiurenWish): LiurenReply {
  const day = moment.pillars.day_zhu
  const hour = wish.hour ?? moment.pillars.hour_zhu % 12
  const general = wish.general ?? monthGeneral(moment.term)
  const turn = mod(general - hour, 12)

  const lessons = lessonsOf(day, turn)
  const isNight = wish.nobleType === 2 || (wish.nobleType === 0 && (hour < 3 || hour > 8))
  const generals = generalsOf(lessons, isNight)
  const transmissions = transmissionsOf(lessons)
  const san_chuan = transmissions.branches.map((zhi, index) => ({
    title: ['初传', '中传', '末传'][index] ?? '',
    qin: relativeOf(lessons.dayStem, zhi),
    gan: stemWithinTen(day, zhi),
    zhi,
    tian_jiang: generals[zhi] ?? ''
  }))

  const earth = branchNames.map((_, branch) => branch)
  const heaven = earth.map((branch) => heavenOver(branch, turn))
  return {
    bazi_data: momentData(moment),
    yue_jiang: general,
    ...(born && { birth: walkOf(moment, born) }),
    kongwang: voidBranches(day)
      .map((branch) => branchNames[branch])
      .join(''),
    san_chuan,
    sike: lessonsTold(lessons, generals),
    ge_ju_name: transmissions.name,
    ju: mod(-turn, 12) + 1,
    di_pan: earth,
    tian_pan: heaven,
    tian_jiangs: generals,
    dun_gan_tians: heaven.map((branch) => stemWithinTen(day, branch)),
    // No public rule gives the earth plate stems. These follow that of the heaven plate.
    dun_gan_dis: earth.map((branch) => stemWithinTen(day, branch)),
    ke_desc: descriptionOf(transmissions, san_chuan)
  }
}

/** Where the Sun stands between two middle terms: 亥 from 雨水 on, then backward through the branches. */
const monthGeneral = (term: number) => mod(11 - Math.floor((term - 1) / 2), 12)

function lessonsTold({ dayStem, dayBranch, upper }: Lessons, generals: readonly string[]) {
  const [first, , third] = upper
  const lower = [stemNames[dayStem], branchNames[first], branchNames[dayBranch], branchNames[third]]
  return upper.map((branch, index) => ({
    tian_jiang: generals[branch] ?? '',
    shang_str: branchNames[branch] ?? '',
    xia_str: lower[index] ?? ''
  }))
}

/** The year of birth and the one that the asker has walked to since: men from 丙寅 forward, women from 壬申 back. */
function walkOf({ year, isMale }: AskedMoment, born: ChineseMoment): LiurenReply['birth'] {
  const years = year - born.year
  return { year_ganzhi: born.pillars.year_zhu, transit_ganzhi: mod(isMale ? 2 + years : 8 - years, 60) }
}

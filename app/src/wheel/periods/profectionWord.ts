import { profectionDayTypeArr, profectionMonthTypeArr, profectionYearTypeArr } from './options'
import type { ProfectionSettings } from './profections'

/** How long the periods are. */
export function profectionWord({ profectionYearType, profectionMonthType, profectionDayType }: ProfectionSettings) {
  const year = profectionYearTypeArr[profectionYearType]?.name ?? ''
  const month = profectionMonthTypeArr[profectionMonthType]?.name ?? ''
  const day = profectionDayTypeArr[profectionDayType]?.name ?? ''
  return `年限：${year} 月限：${month}\n日限：${day}`
}

import type { CoChartBirth } from '@korvani/contract'
import type { BirthInfo } from '@/store/birthRecord'
import { fieldsOf } from '../requests/fieldsOf'

/** Of whom something is asked, and when they were born. */
export const bornBody = (birth: BirthInfo) => fieldsOf(birth, 'date', 'time', 'summer', 'birthZone', 'sex')

/** The same with the place. */
export const birthBody = (birth: BirthInfo) => ({ ...fieldsOf(birth, 'lat', 'lng'), ...bornBody(birth) })

/** One of two people who are looked at together. */
export const coBirthBody = (birth: BirthInfo): CoChartBirth => ({
  ...fieldsOf(birth, 'lat', 'lng', 'birthZone', 'summer'),
  birth_date_time: `${birth.date} ${birth.time}`
})

import type { BirthInfo } from '@/store/birthRecord'
import { fieldsOf } from '../requests/fieldsOf'

/** Of whom something is asked, when and where they were born. */
export const birthBody = (birth: BirthInfo) =>
  fieldsOf(birth, 'lat', 'lng', 'date', 'time', 'summer', 'birthZone', 'sex')

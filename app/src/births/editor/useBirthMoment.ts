import { watch, type Ref } from 'vue'
import type { ChosenDateTime } from '@/core/sheets'
import { nowIn } from '@/platform/dates'
import type { BirthDraft } from './draft'

/**
 * Sets when somebody was born. Who is born this very minute stays that, whatever zone is found for the place afterwards;
 * any other time is what the clock there showed.
 */
export function useBirthMoment(birth: Ref<BirthDraft>) {
  watch(
    () => birth.value.birthZone - birth.value.summer,
    (clock) => {
      const { instant } = birth.value
      if (instant === undefined) return
      const [date = '', time = ''] = nowIn(clock, instant).split(' ')
      Object.assign(birth.value, { date, time: time.slice(0, birth.value.time.length) })
    }
  )

  return ({ date, time, instant: present }: Pick<ChosenDateTime, 'date' | 'time' | 'instant'>) => {
    const isSame = date === birth.value.date && time === birth.value.time
    Object.assign(birth.value, { date, time, instant: present ?? (isSame ? birth.value.instant : undefined) })
  }
}

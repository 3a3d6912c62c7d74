import { computed, reactive, ref, watch } from 'vue'
import type { BirthInfo } from '@/store/birthInfos'
import type { Moment } from './timeSteps'

export type BirthAdjust = ReturnType<typeof useBirthAdjust>

/**
 * A birth whose time is being found: `BirthDatetimeAdjustBar` moves it by small steps, and `adjusted` is what charts are
 * made of meanwhile. It starts anew with every other birth; a new remark leaves it alone.
 */
export function useBirthAdjust(birth: () => BirthInfo) {
  const own = (): Moment => ({ date: birth().date, time: birth().time })
  const moment = ref(own())
  const reset = () => {
    moment.value = own()
  }
  watch([() => birth().name, () => birth().date, () => birth().time], reset)

  return reactive({
    moment,
    reset,
    birth: computed(birth),
    adjusted: computed(() => ({ ...birth(), ...moment.value })),
    /** The position among `birthAdjustIntervalList`. */
    step: 0
  })
}

import { computed, reactive, shallowRef, watch } from 'vue'
import type { BirthInfo } from '@/store/birthInfos'
import type { DateAndTime } from './timeSteps'

export type BirthAdjust = ReturnType<typeof useBirthAdjust>

/**
 * A birth whose time is being found: `BirthDatetimeAdjustBar` moves it by small steps, and `adjusted` is what charts are
 * made of meanwhile. It starts anew with every other birth; a new remark leaves it alone.
 */
export function useBirthAdjust(birth: () => BirthInfo) {
  const own = (): DateAndTime => ({ date: birth().date, time: birth().time })
  const birthKey = () => [birth().name, birth().date, birth().time].join()
  /** Remembers whose it is: not for a moment does the time of one birth stand in another. */
  const found = shallowRef<{ of: string; moment: DateAndTime }>()
  const moment = computed({
    get: () => (found.value?.of === birthKey() ? found.value.moment : own()),
    set: (other) => (found.value = { of: birthKey(), moment: other })
  })
  const reset = () => {
    found.value = undefined
  }
  watch(birthKey, reset)

  return reactive({
    moment,
    reset,
    birth: computed(birth),
    adjusted: computed(() => ({ ...birth(), ...moment.value })),
    /** The position among `birthAdjustIntervalList`. */
    step: 0
  })
}

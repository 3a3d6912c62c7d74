import { computed, reactive, ref, shallowRef } from 'vue'
import { nowIn } from '@/platform/dates'
import { offerToPages } from '@/platform/pages'
import type { BirthInfo } from '@/store/birthInfos'
import type { DateAndTime } from './timeSteps'

export type Transit = ReturnType<typeof useTransit>

/**
 * The moment that a page looks at beside a birth, now at first, for `DatetimeChooseBar` to show and change. Its zone
 * follows the birth unless the user has set one.
 */
export function useTransit(birth: () => Pick<BirthInfo, 'birthZone' | 'zoneCurrent'>) {
  const zoneOf = ref<'birth' | 'residence' | 'user'>('residence')
  const ownZone = ref(0)
  const zone = computed(() => {
    if (zoneOf.value === 'user') return ownZone.value
    return zoneOf.value === 'birth' ? birth().birthZone : birth().zoneCurrent
  })

  /** Until another moment is chosen it is the present, whatever zone tells it. */
  const chosen = shallowRef<DateAndTime>()
  const present = ref(Date.now())
  const moment = computed({
    get: () => chosen.value ?? momentIn(zone.value, present.value),
    set: (other) => (chosen.value = other)
  })
  function returnToPresent() {
    present.value = Date.now()
    chosen.value = undefined
  }

  function setZone(value: number | string) {
    const hours = Number.parseFloat(String(value))
    if (Number.isNaN(hours)) return
    ownZone.value = hours
    zoneOf.value = 'user'
  }
  // The page of time zones hands over what the user has entered there.
  offerToPages({ setTimezone: setZone })

  return reactive({
    moment,
    /** It is not the present any more. */
    isChosen: computed(() => chosen.value !== undefined),
    returnToPresent,
    /** In hours west of UTC. */
    zone,
    zoneOf,
    /** The position among `chartIntervalList`. */
    step: 7,
    /** In hours west of UTC; what is no number changes nothing. */
    setZone
  })
}

function momentIn(zone: number, present: number): DateAndTime {
  const [date = '', time = ''] = nowIn(zone, present).split(' ')
  return { date, time: time.slice(0, 5) }
}

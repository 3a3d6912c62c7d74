import { computed, reactive, ref } from 'vue'
import { formatDate } from '@/platform/dates'
import { offerToPages } from '@/platform/pages'
import type { BirthInfo } from '@/store/birthInfos'
import type { Moment } from './timeSteps'

export type Transit = ReturnType<typeof useTransit>

/**
 * The moment that a page looks at beside a birth, now at first, for `DatetimeChooseBar` to show and change. Its zone
 * follows the birth unless the user has set one.
 */
export function useTransit(birth: () => Pick<BirthInfo, 'birthZone' | 'zoneCurrent'>) {
  const moment = ref(presentMoment())
  const zoneOf = ref<'birth' | 'residence' | 'user'>('residence')
  const ownZone = ref(0)
  const zone = computed(() => {
    if (zoneOf.value === 'user') return ownZone.value
    return zoneOf.value === 'birth' ? birth().birthZone : birth().zoneCurrent
  })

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
    /** In hours west of UTC. */
    zone,
    zoneOf,
    /** The position among `chartIntervalList`. */
    step: 7,
    /** In hours west of UTC; what is no number changes nothing. */
    setZone
  })
}

/** By the device's clock. */
export function presentMoment(): Moment {
  const [date = '', time = ''] = formatDate(new Date(), 'yyyy-MM-dd HH:mm').split(' ')
  return { date, time }
}

import { watch, type Ref } from 'vue'
import { birthBody } from '@/core/births/birthBody'
import { useLoaded } from '@/core/requests/useLoaded'
import { transitOn } from '@/reports/luck/transitOn'
import { useBirthInfos } from '@/store/birthInfos'

/** The luck of the day for the birth whose charts are shown. That of another day or birth is never shown in its place. */
export function useDayLuck(today: Ref<string>) {
  const births = useBirthInfos()
  const luck = useLoaded('/Astro/DayLuck', () => {
    const birth = births.chartBirth
    return { ...birthBody(birth), ...transitOn(today.value, birth), transit_time: '00:00' }
  })
  watch([() => births.chartBirth, today], luck.restart)
  return luck
}

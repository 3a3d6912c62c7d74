import { ref, watch } from 'vue'
import { isMoment } from '@/core/calendar/moments'
import { useToday } from '@/core/calendar/useToday'
import { usePage } from '@/platform/pages'

/** The day that a calendar looks at: the one in its address, else today, also when midnight passes. */
export function useChosenDay() {
  const today = useToday()
  const { date: asked = '' } = usePage().query
  const chosen = ref(isMoment(`${asked} 00:00`) ? asked : today.value)
  watch(today, (now, before) => {
    if (chosen.value === before) chosen.value = now
  })
  return { today, chosen }
}

import { fieldStore, merged, whenAsked } from '@/store/fields'

/** Planets are shown as 0 text, 1 icons. */
export const useCalendar = fieldStore('calendar', {
  calendarSettings: whenAsked('setCalendarSettings', merged({ style: 1 }))
})

import { fieldStore, stored, whenAsked } from '@/store/fields'

/** Planets are shown as 0 text, 1 icons. */
export const useCalendar = fieldStore('calendar', {
  calendarSettings: whenAsked('setCalendarSettings', stored({ style: 1 }))
})

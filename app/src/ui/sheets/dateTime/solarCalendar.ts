import { daysOf, onCalendar, twoDigits } from '@/core/calendar/moments'
import type { Calendar } from './wheels'

const months = Array.from({ length: 12 }, (_, index) => `${index + 1}月`)

export const solarCalendar: Calendar = {
  hours: Array.from({ length: 24 }, (_, hour) => twoDigits(hour)),
  yearOf: ({ year }) => year,
  withYear: (moment, year) => onCalendar({ ...moment, year }),
  dayWheels(moment) {
    const days = daysOf(moment.year, moment.month)
    return [
      {
        name: '月',
        rows: months,
        position: moment.month - 1,
        endless: true,
        turnedTo: (position) => onCalendar({ ...moment, month: position + 1 })
      },
      {
        name: '日',
        rows: days.map((day) => `${day}日`),
        position: days.indexOf(moment.day),
        endless: true,
        turnedTo: (position) => ({ ...moment, day: days[position] ?? 1 })
      }
    ]
  }
}

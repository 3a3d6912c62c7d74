import { addDate, addDateAndFormat, formatDate } from '@/platform/dates'

/** A month that is too short for today's date is asked for by its last day. */
export function monthsAround(today: string) {
  return [-1, 0, 1].map((addMonth) => {
    const date = addDate({ date: today, addMonth })
    const isBeyond = date.getDate() !== Number(today.slice(-2))
    return formatDate(isBeyond ? addDate({ date, addDay: -date.getDate() }) : date, 'yyyy-MM-dd')
  })
}

export const daysAround = (today: string) =>
  [-2, -1, 0, 1, 2].map((addDay) => addDateAndFormat({ date: today, addDay, format: 'yyyy-MM-dd' }))

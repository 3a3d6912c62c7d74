import { chineseMoment, type ChineseMoment } from '../chineseMoment'
import type { PlacedMoment, TimeSettings } from '../request'
import { risings, type Risings } from './sky/risings'

/** The day of a moment at its place, from midnight to midnight in the kind of time that it is reckoned in. */
export interface Day {
  calendar: ChineseMoment
  noon: number
  risings: Risings
  /** The double hour in which something happens, 0-11; the second one given where it does not. */
  hourOf: (event: keyof Risings, otherwise: number) => number
  /** What the clock of that time shows then: yyyy-MM-dd HH:mm:ss. */
  textOf: (event: keyof Risings) => string | null
  isDay: boolean
}

export interface DaySettings {
  rise_set_type: number
  day_night_type: number
}

export function dayOf(moment: PlacedMoment, time: TimeSettings, settings: DaySettings): Day {
  const calendar = calendarAt(moment, time)
  const { hour, minute } = calendar.solar
  const noon = moment.instant - (hour + minute / 60 - 12) / 24
  const events = risings(noon, moment, settings.rise_set_type === 1)

  function calendarOf(event: keyof Risings) {
    const instant = events[event]
    return instant === undefined ? undefined : calendarAt({ ...moment, instant }, time)
  }
  const hourOf = (event: keyof Risings, otherwise: number) => {
    const found = calendarOf(event)
    return found ? hourBranch(found) : otherwise
  }

  const now = hourBranch(calendar)
  const { sun_rise = noon - 0.25, sun_set = noon + 0.25 } = events
  return {
    calendar,
    noon,
    risings: events,
    hourOf,
    textOf(event) {
      const found = calendarOf(event)
      return found ? `${solarText(found)}:00` : null
    },
    isDay:
      settings.day_night_type === 1
        ? moment.instant >= sun_rise && moment.instant < sun_set
        : now >= hourOf('sun_rise', 3) && now < hourOf('sun_set', 9)
  }
}

/**
 * The calendar takes as long as all the rest of a chart, while whoever looks at one keeps the birth and changes the moment,
 * or the other way round.
 */
function calendarAt(moment: PlacedMoment, time: TimeSettings) {
  const { next_day_zi_shi, jieqi_type, is_delta, is_mean } = time
  const key = [moment.instant, moment.clock, moment.lng, next_day_zi_shi, jieqi_type, is_delta, is_mean].join()
  let calendar = calendars.get(key)
  if (!calendar) {
    if (calendars.size >= 1000) calendars.clear()
    calendars.set(key, (calendar = chineseMoment(moment, time)))
  }
  return calendar
}
const calendars = new Map<string, ChineseMoment>()

export const hourBranch = ({ pillars }: ChineseMoment) => pillars.hour_zhu % 12

/** yyyy-MM-dd HH:mm */
export function solarText({ solar: { year, month, day, hour, minute } }: ChineseMoment) {
  const [m, d, h, min] = [month, day, hour, minute].map((number) => String(number).padStart(2, '0'))
  return `${String(year).padStart(4, '0')}-${m}-${d} ${h}:${min}`
}

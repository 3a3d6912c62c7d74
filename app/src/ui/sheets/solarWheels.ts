export interface Moment {
  year: number
  month: number
  day: number
  hour: number
  minute: number
  second: number
}

export interface Wheel {
  rows: readonly string[]
  position: number
  /** The whole moment with this wheel at another row. */
  turnedTo: (position: number) => Moment
}

const upTo = (count: number) => Array.from({ length: count }, (_, index) => index)
const twoDigits = (number: number) => String(number).padStart(2, '0')

export function momentOf(text: string): Moment {
  const [year = 2000, month = 1, day = 1, hour = 0, minute = 0, second = 0] = text.split(/\D/).map(Number)
  return { year, month, day, hour, minute, second }
}

export const textOf = ({ year, month, day, hour, minute, second }: Moment, withSecond: boolean) => ({
  date: [String(year).padStart(4, '0'), twoDigits(month), twoDigits(day)].join('-'),
  time: (withSecond ? [hour, minute, second] : [hour, minute]).map(twoDigits).join(':')
})

/** The days that this month has had. The reform of October 1582 left out ten. */
export function daysOf(year: number, month: number) {
  const isLeap = year % 4 === 0 && (year < 1583 || year % 100 !== 0 || year % 400 === 0)
  const count = month === 2 ? (isLeap ? 29 : 28) : [4, 6, 9, 11].includes(month) ? 30 : 31
  const days = upTo(count).map((index) => index + 1)
  return year === 1582 && month === 10 ? days.filter((day) => day < 5 || day > 14) : days
}

export function solarWheels(moment: Moment, allYears: boolean, withSecond: boolean): Wheel[] {
  const { year, month, day } = moment
  const days = daysOf(year, month)
  const change = (part: Partial<Moment>) => {
    const next = { ...moment, ...part }
    return { ...next, day: Math.min(next.day, daysOf(next.year, next.month).at(-1) ?? 1) }
  }
  const clock = (part: 'hour' | 'minute' | 'second', count: number): Wheel => ({
    rows: upTo(count).map(twoDigits),
    position: moment[part],
    turnedTo: (position) => change({ [part]: position })
  })
  const digits: Wheel[] = [
    {
      rows: upTo(23).map((century) => String(century + 1)),
      position: Math.floor(year / 100) - 1,
      turnedTo: (position) => change({ year: 100 * (position + 1) + (year % 100) })
    },
    {
      rows: upTo(10).map(String),
      position: Math.floor(year / 10) % 10,
      turnedTo: (position) => change({ year: year + 10 * (position - (Math.floor(year / 10) % 10)) })
    },
    {
      rows: upTo(10).map((digit) => `${digit}年`),
      position: year % 10,
      turnedTo: (position) => change({ year: year + position - (year % 10) })
    }
  ]
  const years: Wheel = {
    rows: upTo(151).map((index) => `${1900 + index}年`),
    position: year - 1900,
    turnedTo: (position) => change({ year: 1900 + position })
  }
  return [
    ...(allYears ? digits : [years]),
    {
      rows: upTo(12).map((index) => `${index + 1}月`),
      position: month - 1,
      turnedTo: (position) => change({ month: position + 1 })
    },
    {
      rows: days.map((number) => `${number}日`),
      position: days.indexOf(day),
      turnedTo: (position) => change({ day: days[position] })
    },
    clock('hour', 24),
    clock('minute', 60),
    ...(withSecond ? [clock('second', 60)] : [])
  ]
}

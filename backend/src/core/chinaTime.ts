// What belongs to everybody (rewards, income, the dates of records) goes by the clock of China, wherever the server
// stands.

const day = 24 * 3_600_000
const ahead = 8 * 3_600_000

/** What that clock shows at a time, as "yyyy-MM-dd HH:mm:ss". */
export const timeInChina = (time: number) => new Date(time + ahead).toISOString().slice(0, 19).replace('T', ' ')

/** When a date begins there. */
export const startInChina = (date: string) => Date.parse(date) - ahead

/** Today's number, counted from the first of 1970. */
export const dayInChina = () => Math.floor((Date.now() + ahead) / day)

export function todayInChina(): [from: number, until: number] {
  const from = dayInChina() * day - ahead
  return [from, from + day]
}

/** For SQL: the date on which the time in a column fell. */
export const dateInChina = (column: string) => `date((${column} + ${ahead}) / 1000, 'unixepoch')`

/** How many degrees of the sphere stand for a year of life. */
export const keys = {
  /** The Sun's mean way in a day. */
  NAIBOD: 360 / 365.2422,
  CARDAN: 59 / 60 + 12 / 3600,
  PTOLEMY: 1
}
export type Key = keyof typeof keys

/** Years of life. */
export const ageAt = (arc: number, key: Key) => Math.abs(arc) / keys[key]

/** How many days of life a degree stands for in circumambulations, by the numbers of the app. */
export const daysOfDegree = (key: 1 | 2 | 3, daysOfYear: number) => ({ 1: daysOfYear, 2: 1, 3: 365 / 360 })[key]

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

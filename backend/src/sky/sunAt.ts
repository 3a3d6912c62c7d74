import { positions } from './ephemeris'

/** The moment near another at which the Sun has a longitude. */
export function sunAt(longitude: number, near: number) {
  let moment = near
  // A step from so near is exact to a hundredth of a second.
  for (let step = 1; Math.abs(step) > 0.01; moment += step) {
    const { lng, speed } = positions(moment, ['Sun']).Sun
    step = (((((longitude - lng + 180) % 360) + 360) % 360) - 180) / speed
  }
  return moment
}

/** Wheels are drawn in a square of 730 units around this point. */
export const wheelCentre = 365

/** From 0 up to, but not reaching, 360. */
export const normalizeDegrees = (angle: number) => ((angle % 360) + 360) % 360

/** Angles run counter-clockwise from the wheel's left, where the first house begins. */
export function pointAt(angle: number, radius: number) {
  const radians = (angle * Math.PI) / 180
  return { x: wheelCentre - radius * Math.cos(radians), y: wheelCentre + radius * Math.sin(radians) }
}

/** These angles, which lie in order around the circle, and on into the next round and the one before. */
export const inRounds = (angles: readonly number[]) => (index: number) =>
  (angles.at(index % angles.length) ?? 0) + 360 * Math.floor(index / angles.length)

/** From 0 up to, but not reaching, 360. */
export const normalizeDegrees = (angle: number) => ((angle % 360) + 360) % 360

/** These angles, which lie in order around the circle, and on into the next round and the one before. */
export const inRounds = (angles: readonly number[]) => (index: number) =>
  (angles.at(index % angles.length) ?? 0) + 360 * Math.floor(index / angles.length)

/** Wheels are drawn in a square of 730 units around this point. */
export const wheelCentre = 365

/** Angles run counter-clockwise from the wheel's left, where the first house begins. */
export function pointAt(angle: number, radius: number) {
  const radians = (angle * Math.PI) / 180
  return { x: wheelCentre - radius * Math.cos(radians), y: wheelCentre + radius * Math.sin(radians) }
}

import { arc } from '../../charts/zodiac'
import { planets, positions, type Planet } from '../../sky/ephemeris'

/** An angle in the sky and its degrees a day. */
export type Motion = (moment: number) => { lng: number; speed: number }

export const motionOf =
  (planet: Planet): Motion =>
  (moment) =>
    positions(moment, [planet])[planet]

/** The planets, known at the marks and asked for in between. */
export function planetMotions(marks: readonly number[]) {
  const known = new Map(marks.map((mark) => [mark, positions(mark, planets)]))
  return (planet: Planet): Motion =>
    (moment) =>
      known.get(moment)?.[planet] ?? motionOf(planet)(moment)
}

/** How far the first is ahead of the second. */
export const distance =
  (first: Motion, second: Motion): Motion =>
  (moment) => {
    const [a, b] = [first(moment), second(moment)]
    return { lng: a.lng - b.lng, speed: a.speed - b.speed }
  }

export const marksBetween = (from: number, to: number, days: number) =>
  Array.from({ length: Math.ceil((to - from) / days) + 1 }, (_, index) => from + index * days)

/**
 * When the angle passes any of the targets. The marks lie so close that it turns at most once between two of them and
 * covers less than half a circle.
 */
export function passages(motion: Motion, marks: readonly number[], targets: readonly number[]) {
  const found: { moment: number; target: number }[] = []
  const points = withTurns(motion, marks).map((moment) => ({ moment, lng: motion(moment).lng }))
  points.forEach((end, index) => {
    const start = points[index - 1]
    if (!start) return
    for (const target of targets) {
      const [before, after] = [arc(target, start.lng), arc(target, end.lng)]
      if (before < 0 === after < 0 || Math.abs(before - after) > 180) continue
      const sideAt = (moment: number) => arc(target, motion(moment).lng)
      found.push({ moment: root(sideAt, start.moment, end.moment, before, after), target })
    }
  })
  return found
}

/** When the angle stands still and turns. */
export function turns(motion: Motion, marks: readonly number[]) {
  const speedAt = (moment: number) => motion(moment).speed
  let before = NaN
  return marks.flatMap((mark, index) => {
    const last = before
    before = speedAt(mark)
    return last * before < 0 ? root(speedAt, marks[index - 1] ?? mark, mark, last, before) : []
  })
}

const withTurns = (motion: Motion, marks: readonly number[]) =>
  [...marks, ...turns(motion, marks)].sort((a, b) => a - b)

/** Where a value between two moments is 0, to a tenth of a second: by the line through both ends, each drawn in. */
function root(valueAt: (moment: number) => number, start: number, end: number, startValue: number, endValue: number) {
  let [low, high, lowValue, highValue] = [start, end, startValue, endValue]
  let moment = low
  let lastMoved = ''
  for (let round = 0; round < 60; round++) {
    const guess = low + ((high - low) * lowValue) / (lowValue - highValue)
    if (Math.abs(guess - moment) < 1e-6) return guess
    moment = guess
    const value = valueAt(moment)
    // An end that stays twice counts for half, or it would hold up the search.
    if (value < 0 === lowValue < 0) {
      if (lastMoved === 'low') highValue /= 2
      ;[low, lowValue, lastMoved] = [moment, value, 'low']
    } else {
      if (lastMoved === 'high') lowValue /= 2
      ;[high, highValue, lastMoved] = [moment, value, 'high']
    }
  }
  return moment
}

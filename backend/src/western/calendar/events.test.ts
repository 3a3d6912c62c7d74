import { expect, test } from 'vitest'
import { arc } from '../../charts/zodiac'
import { planets, positions } from '../../sky/ephemeris'
import { skyEvents } from './events'

test('two years have every aspect that a look at the sky every four hours finds', () => {
  const [from, days] = [2458849.5, 730]
  const found = new Map<string, number>()
  const count = (pair: string) => found.set(pair, (found.get(pair) ?? 0) + 1)
  for (let day = from; day < from + days; day += 73) {
    for (const { moment, type, planets } of skyEvents(day, day + 73)) {
      if (type === 1 && moment >= day && moment < day + 73) count(planets.join())
    }
  }

  const pairs = planets.flatMap((one, index) => planets.slice(index + 1).map((other) => [one, other] as const))
  const sides = new Map<string, number>()
  for (let step = 0; step <= days * 6; step++) {
    const sky = positions(from + step / 6, planets)
    for (const [one, other] of pairs) {
      if (`${one},${other}` === 'Sun,Moon') continue
      for (const angle of [0, 60, 90, 120, 180, 240, 270, 300]) {
        const key = `${one},${other} ${angle}`
        const [before, side] = [sides.get(key) ?? NaN, arc(angle, sky[one].lng - sky[other].lng)]
        if (before < 0 !== side < 0 && Math.abs(before - side) < 90) {
          found.set(`${one},${other}`, (found.get(`${one},${other}`) ?? 0) - 1)
        }
        sides.set(key, side)
      }
    }
  }
  expect([...found].filter(([pair, left]) => left && pair !== 'Sun,Moon')).toEqual([])
})

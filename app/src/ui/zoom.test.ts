import { expect, test } from 'vitest'
import { zoomed, type Grip } from './zoom'

const frame = { width: 300, height: 400 }
const still = { scale: 1, x: 0, y: 0 }
const grip = (x: number, y: number, spread = 0): Grip => ({ x, y, spread })

test.each([
  [
    'fingers that part enlarge what lies between them',
    still,
    grip(150, 200, 100),
    grip(150, 200, 200),
    [2, -150, -200]
  ],
  ['not more than three times', still, grip(0, 0, 10), grip(0, 0, 500), [3, 0, 0]],
  [
    'fingers that close never make it smaller than its frame',
    still,
    grip(150, 200, 200),
    grip(150, 200, 50),
    [1, 0, 0]
  ],
  ['a view of its own size cannot be moved away', still, grip(10, 10), grip(90, 90), [1, 0, 0]],
  [
    'an enlarged one follows the finger',
    { scale: 2, x: -150, y: -200 },
    grip(100, 100),
    grip(60, 130),
    [2, -190, -170]
  ],
  ['up to its edge', { scale: 2, x: -150, y: -200 }, grip(0, 0), grip(900, -900), [2, 0, -400]]
])('%s', (_, zoom, from, to, [scale, x, y]) => {
  const next = zoomed(zoom, from, to, frame)
  expect([next.scale, next.x + 0, next.y + 0]).toEqual([scale, x, y])
})

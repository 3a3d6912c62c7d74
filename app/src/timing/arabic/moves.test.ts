import { expect, test } from 'vitest'
import { newPoint } from './formula'
import { movedPoint, movesAt, type Move } from './moves'

test.each([
  [0, 1, ''],
  [0, 3, '下移'],
  [1, 3, '上移 下移 置顶'],
  [2, 3, '上移 置顶']
])('point %i of %i can be moved: %s', (index, count, moves) => {
  expect(movesAt(index, count).join(' ')).toBe(moves)
})

test.each<[move: Move, order: string]>([
  ['上移', '1 4 3 2'],
  ['下移', '1 3 4 2'],
  ['置顶', '4 1 3 2']
])('%s moves the point that was held, whatever deleted ones stand before it', (move, order) => {
  const points = [1, 2, 3, 4].map((id) => ({ ...newPoint(), id, is_del: id === 2 ? (1 as const) : (0 as const) }))
  expect(
    movedPoint(points, 4, move)
      .map(({ id }) => id)
      .join(' ')
  ).toBe(order)
})

import type { CustomArabicPoint } from '@korvani/contract'
import { expect, test } from 'vitest'
import { readStored } from '@/platform/storage'
import { useArabicPoints } from './arabicPoints'
import { startWith } from './startWith'

test('every new order of the points is marked for the account', async () => {
  await startWith()
  const points = [3, 1, 2].map((id) => ({ id, top: 9, update_time: 9 }) as CustomArabicPoint)
  useArabicPoints().setArabicPoints(points)
  const kept = readStored<CustomArabicPoint[]>('arabicPoints') ?? []
  expect(kept.map(({ id, top }) => [id, top])).toEqual([
    [3, 3],
    [1, 2],
    [2, 1]
  ])
  expect(new Set(kept.map((point) => point.update_time)).size).toBe(1)
  expect(kept[0]?.update_time).toBeGreaterThan(9)
})

import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { useArabicPoints } from '@/store/arabicPoints'
import { makeBirthRecord } from '@/store/birthRecord'
import { usePrimaryDirections } from '../store'
import { primaryDirectionsBody } from './requests'

test('own points under the names of known ones are told, and named only where they were chosen', () => {
  setActivePinia(createPinia())
  const point = { is_del: 0 } as (typeof points)[number]
  const { arabicPoints: points } = useArabicPoints()
  points.push({ ...point, id: 1, name: '福点' }, { ...point, id: 2, name: '爱情点' }, { ...point, id: 3, name: '甲' })
  points.push({ ...point, id: 4, name: '乙' })
  usePrimaryDirections().setPdArabicPointCustoms([2, 3])
  const { arabic_points, arabic_customs } = primaryDirectionsBody(makeBirthRecord({}))
  expect(arabic_customs.map(({ name }) => name)).toEqual(['福点', '爱情点', '甲'])
  expect(arabic_points).toEqual(['SpiritPoint', 'LovePoint'])
})

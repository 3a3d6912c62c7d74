import { expect, test } from 'vitest'
import { nextTick, ref } from 'vue'
import { makeBirthRecord } from '@/store/birthRecord'
import { useBirthAdjust } from './useBirthAdjust'

test('a birth time that is being found outlives a new remark, but not another birth', async () => {
  const birth = ref(makeBirthRecord({ name: '甲', date: '2000-03-01', time: '16:30:05' }))
  const adjust = useBirthAdjust(() => birth.value)
  adjust.moment = { date: '2000-03-01', time: '16:26:05' }
  birth.value = { ...birth.value, id: 9, remark: '四分钟前？' }
  await nextTick()
  expect(adjust.adjusted).toMatchObject({ time: '16:26:05', remark: '四分钟前？' })
  birth.value = { ...birth.value, name: '乙' }
  await nextTick()
  expect(adjust.adjusted.time).toBe('16:30:05')
})

test('not for a moment does the time of one birth stand in another, whose chart would be taken for it', () => {
  const birth = ref(makeBirthRecord({ name: '甲', date: '2000-03-01', time: '16:30' }))
  const adjust = useBirthAdjust(() => birth.value)
  expect(adjust.adjusted.time).toBe('16:30')
  birth.value = { ...birth.value, name: '乙', date: '1997-09-17', time: '08:30' }
  expect(adjust.adjusted).toMatchObject({ name: '乙', date: '1997-09-17', time: '08:30' })
})

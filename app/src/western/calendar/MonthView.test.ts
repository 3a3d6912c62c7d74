import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { monthGrid } from './monthGrid'
import MonthView from './MonthView.vue'

test.each([
  ['to the left', { x: -41, y: 29 }, 100, '2024-02-29'],
  ['to the right', { x: 60, y: 0 }, 100, '2023-12-31'],
  ['too short', { x: 40, y: 0 }, 100, undefined],
  ['too steep', { x: -80, y: 30 }, 100, undefined],
  ['too slow', { x: -80, y: 0 }, 2001, undefined]
])('a swipe %s', async (_, way, time, expected) => {
  const view = mount(MonthView, {
    props: { modelValue: '2024-01-31', today: '2024-01-31', cells: monthGrid('2024-01-31'), days: new Map() },
    global: { mocks: { $s2t: (text = '') => text } }
  })
  const touch = (x: number, y: number) => ({ changedTouches: [{ clientX: 200 + x, clientY: 300 + y }] })
  await view.trigger('touchstart', touch(0, 0))
  vi.setSystemTime(Date.now() + time)
  await view.trigger('touchend', touch(way.x, way.y))
  expect(view.emitted('update:modelValue')?.[0]?.[0]).toBe(expected)
})

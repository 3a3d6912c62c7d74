import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import PullDown from './PullDown.vue'

test.each([
  [
    'straight down',
    [
      [0, 2],
      [0, 40],
      [0, 120]
    ],
    true
  ],
  [
    'sideways, though it began a little downwards',
    [
      [0.1, 0.4],
      [3, 3],
      [40, 5],
      [90, 120]
    ],
    false
  ],
  [
    'down, though it began a little sideways',
    [
      [2, 0.3],
      [2, 30],
      [2, 120]
    ],
    true
  ],
  [
    'not far enough',
    [
      [0, 20],
      [0, 60]
    ],
    false
  ]
])('a finger that goes %s', async (_, way, refreshes) => {
  const view = mount(PullDown, { props: { busy: false, disabled: false } })
  const content = view.get('.pull-down')
  const at = ([x = 0, y = 0]: number[]) => ({ touches: [{ clientX: 100 + x, clientY: 100 + y }] })
  await content.trigger('touchstart', at([]))
  for (const place of way) await content.trigger('touchmove', at(place))
  await content.trigger('touchend')
  expect(view.emitted('refresh') !== undefined).toBe(refreshes)
})

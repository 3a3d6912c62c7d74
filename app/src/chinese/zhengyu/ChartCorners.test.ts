import { mount } from '@vue/test-utils'
import { createPinia } from 'pinia'
import { expect, test } from 'vitest'
import { addTemplateHelpers } from '@/core/templateHelpers'
import { sampleReply } from '../governors/sampleReply'
import ChartCorners from './ChartCorners.vue'

const day = (double: boolean, chart = sampleReply()) =>
  mount(ChartCorners, {
    props: { chart, double, showsLimit: true },
    global: { plugins: [createPinia(), { install: addTemplateHelpers }] }
  })
    .get('.day')
    .text()

test('beside the moment stands the limit that it has reached, and nothing when life has no more of them', () => {
  expect(day(false)).toContain('夜生')
  expect(day(true)).toContain('行限')
  const transit_limit = { index: 130, small_limit_zhi: 0, month_limit_zhi: 3, fly_limit_zhi: [] }
  expect(day(true, { ...sampleReply(), transit_limit })).toBe('')
})

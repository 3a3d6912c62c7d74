import { mount } from '@vue/test-utils'
import { createPinia } from 'pinia'
import { expect, test } from 'vitest'
import type { PointAspect } from '@korvani/contract'
import { addTemplateHelpers } from '@/core/templateHelpers'
import { testPoints } from '@/zodiac/classical/testPoints'
import PlanetAspectListItem from './PlanetAspectListItem.vue'

async function aspectOf(aspect: Partial<PointAspect>) {
  const [sun] = testPoints({ Sun: 10 })
  const known = { planet: 'Moon', type: 3, degree: 1.5, degree_differ: "1°30'", overcoming: 1 } as const
  const minor = { ...known, type: 6, direction: 1, pass_time: 1, left_time: 1 } as const
  const major = { ...known, direction: 1, pass_time: 3, left_time: 7, ...aspect } as const
  const item = mount(PlanetAspectListItem, {
    props: { planetInfo: { ...sun, aspects: [minor, major] } as never },
    global: { plugins: [createPinia(), { install: addTemplateHelpers }] }
  })
  expect(item.get('button').text()).toBe('全部1项')
  await item.get('button').trigger('click')
  return item.get('.aspect')
}

test('an aspect tells how long it has lasted and will last, unless neither point moves', async () => {
  const moving = await aspectOf({})
  expect(moving.text().replace(/\s+/g, '')).toBe("月亮三合入相1°30'已开始3天预计持续7天")
  expect(moving.get('.bar > div').attributes('style')).toBe('width: 30%;')

  const still = await aspectOf({ direction: 0, pass_time: 0, left_time: 0 })
  expect(still.text().replace(/\s+/g, '')).toBe("月亮三合1°30'")
})

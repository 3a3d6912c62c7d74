import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { reactive } from 'vue'
import { createPage, pageKey } from '@/platform/pages/page'
import SettingCards from './SettingCards.vue'
import { inRecord, memberOf, positionIn, type SettingRow } from './settings'

const page = createPage('1', '/settings', { path: 'settings', load: () => Promise.reject(new Error('unused')) })
const show = (...rows: SettingRow[]) =>
  mount(SettingCards, {
    props: { sections: [{ label: '算法', rows }] },
    global: { provide: { [pageKey as symbol]: page }, mocks: { $s2t: (text: string) => text } }
  })

test.each([7, -1, 0.5, '1x', null, {}])('a stored %j, which a list lacks, shows as its first row and stays', (kept) => {
  const record = reactive({ kept: kept as number })
  const text = show({ label: '节气', options: ['定气法', '平气法'], setting: inRecord(record, 'kept') }).text()
  expect(text).toContain('定气法')
  expect(record.kept).toEqual(kept)
})

test('rows show what their settings keep, and come and go with other settings', async () => {
  const record = reactive({ orb: 1.5, exact: true, points: ['Moon', 'Gone'] })
  const orbs = positionIn([0.5, 1, 1.5], inRecord(record, 'orb'))
  const points = ['Sun', 'Moon']
  const cards = show(
    { label: '容许度', options: ['半度', '一度', '一度半'], setting: orbs, shown: () => record.exact },
    { label: '精确', setting: inRecord(record, 'exact') },
    { chips: points.map((point) => ({ label: point, setting: memberOf(point, inRecord(record, 'points')) })) }
  )
  expect(cards.text()).toContain('一度半')
  await cards.get('[role=switch]').trigger('click')
  expect(cards.text()).not.toContain('一度半')
  expect(record.orb).toBe(1.5)

  await cards.findAll('.chip')[0]?.trigger('click')
  expect(record.points).toEqual(['Moon', 'Gone', 'Sun'])
  orbs.set(0)
  expect(record.orb).toBe(0.5)
})

import { expect, test } from 'vitest'
import { doubleChartPresets, singleChartPresets } from '@/store/chartSettingPresets'
import type { ChartSettingPreset } from '@/store/chartSettings'
import { draftOf, initialPreset, resetOrbs, resetShownAspects } from './chartSettingDraft'

const modern = singleChartPresets.list[0] as ChartSettingPreset

test.each([
  [12, 3],
  [8, 1]
])('a preset with five aspects of at most %d° gets the minor ones with %d°, hidden', (maxOrb, orb) => {
  const aspects = Object.fromEntries(
    [1, 2, 3, 4, 5].map((id) => [id, { id, hidden: 0 as const, orb: 6, maxOrb }] as const)
  )
  const draft = draftOf({ ...modern, aspects })
  expect(Object.keys(draft.aspects)).toEqual(['1', '2', '3', '4', '5', '6', '7', '8', '9', '10'])
  expect(draft.aspects[10]).toEqual({ id: 10, hidden: 1, orb, maxOrb })
  expect(Object.keys(aspects)).toHaveLength(5)
})

test('orbs and shown aspects are reset apart from each other', () => {
  const edited = () => {
    const draft = draftOf(modern)
    draft.aspects[1] = { id: 1, hidden: 1, orb: 2, maxOrb: 12 }
    draft.orbsLight['Sun'] = 3
    return draft
  }
  const withOrbs = edited()
  resetOrbs(withOrbs, modern)
  expect(withOrbs.aspects[1]).toEqual({ id: 1, hidden: 1, orb: 7, maxOrb: 12 })
  expect(withOrbs.orbsLight).toEqual(modern.orbsLight)

  const withShown = edited()
  resetShownAspects(withShown, modern)
  expect(withShown.aspects[1]).toEqual({ id: 1, hidden: 0, orb: 2, maxOrb: 12 })
  expect(withShown.orbsLight['Sun']).toBe(3)
})

test('each kind is reset to the presets of its family', () => {
  expect(initialPreset('natal', 1)).toEqual(singleChartPresets.list[1])
  expect(initialPreset('primaryDirection', 0)).toEqual(doubleChartPresets.list[0])
})

import { expect, test } from 'vitest'
import { panelSizes } from './panelSizes'

test.each([
  [600, false, undefined, undefined],
  [601, false, 550, 550],
  [1080, false, 550, 550],
  [1081, false, 580, 550],
  [1461, false, 580, 550],
  [1462, true, 962, 412.5],
  [1500, true, 1000, 412.5],
  [1600, true, 1100, 550],
  [2000, true, 1100, 550]
])('a screen of %i px', (screen, sideBySide, panel, grid) => {
  expect(panelSizes(screen)).toMatchObject({ sideBySide, ...(panel && { panel, grid }) })
  expect(panelSizes(screen, true).sideBySide).toBe(false)
})

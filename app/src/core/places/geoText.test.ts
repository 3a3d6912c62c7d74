import { expect, test } from 'vitest'
import { getLatStr, getLngStr, getZoneStr } from './geoText'

test('places are written in degrees and minutes', () => {
  expect([116.41, '-0.13', 116.995, 0].map(getLngStr)).toEqual(['116°25′E', '0°8′W', '117°0′E', '0°0′E'])
  expect([39.9, -33.87, '-89.999'].map(getLatStr)).toEqual(['39°54′N', '33°52′S', '90°0′S'])
})

test.each([
  [0, '0区'],
  [8, '西8区'],
  [-8, '东8区'],
  [5.5, '西5.5000区(非整数)'],
  [-5.5, '东5.5000区(非整数)'],
  [0.00004, '0区(非整数)']
])('zone %d is %s', (zone, text) => {
  expect(getZoneStr(zone)).toBe(text)
})

import { expect, test } from 'vitest'
import { hsv_rgb, readColor, rgb_hex, rgb_hsv } from './color'

test.each([
  ['#CCCCCC', 240, 0, 80],
  ['#000000', 240, 0, 0],
  ['#F56298', 338, 60, 96],
  ['#FF0080', 330, 100, 100],
  ['#FF0000', 0, 100, 100],
  ['#00FF00', 120, 100, 100],
  ['#FFFF00', 60, 100, 100],
  ['#00FFFF', 180, 100, 100]
])('%s stands at %i°, %i and %i', (hex, h, s, v) => {
  expect(rgb_hsv(...readColor(hex))).toEqual({ h, s, v })
})

test.each([
  [0, '#FF0000'],
  [60, '#FFFF00'],
  [150, '#00FF80'],
  [240, '#0000FF'],
  [330, '#FF0080'],
  [360, '#FF0000']
])('a full colour of %i° is %s', (hue, hex) => {
  expect(hsv_rgb(hue, 100, 100).hex).toBe(hex)
})

test.each([
  ['#5B5F90\t', 'rgb(91,95,144)'],
  [' # ff 00 00 ', 'rgb(255,0,0)'],
  ['#01020380', 'rgb(1,2,3)'],
  ['RGB(255, 0, 0)', 'rgb(255,0,0)']
])('%j is read as %s', (text, rgb) => {
  expect(rgb_hex(readColor(text)).rgb).toBe(rgb)
})

test.each([
  ['rgb(256,0,0)', '0-255'],
  ['rgb(1,2)', 'hex or rgb'],
  ['#FFF', 'hex or rgb'],
  ['#12345G', 'hex or rgb'],
  ['', 'hex or rgb']
])('%j is no colour', (text, reason) => {
  expect(() => readColor(text)).toThrow(reason)
})

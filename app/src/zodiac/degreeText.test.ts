import { expect, test } from 'vitest'
import { degreeStr, degreeStr2, splitDegrees, toChineseNumeral } from './degreeText'

test('an angle splits into degrees, minutes and seconds', () => {
  expect(splitDegrees(73.9857)).toEqual({ deg: 73, min: 59, sec: expect.closeTo(8.52, 6) })
})

test.each([
  [12.5, "12°30'"],
  [5.125, "5°08'"],
  [29.99999, "29°59'"],
  [-3.25, "-3°15'"],
  [-0.001, "0°00'"],
  [-0.5, "-0°30'"]
])('%d reads %s', (degrees, text) => {
  expect(degreeStr(degrees)).toBe(text)
})

test.each([
  [24.125, "24°07'30.000'"],
  [-1.001, "-1°00'03.600'"],
  [10 + 59.9996 / 3600, "10°00'60.000'"]
])('%d reads %s to the second', (degrees, text) => {
  expect(degreeStr2(degrees)).toBe(text)
})

test.each([
  [0, '零'],
  [5, '五'],
  [10, '十'],
  [11, '十一'],
  [20, '二十'],
  [99.6, '一百'],
  [101, '一百零一'],
  [110, '一百一十'],
  [123, '一百二十三'],
  [999, '九百九十九']
])('%d is %s', (number, numeral) => {
  expect(toChineseNumeral(number)).toBe(numeral)
})

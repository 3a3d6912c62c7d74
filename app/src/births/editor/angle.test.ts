import { expect, test } from 'vitest'
import { angleDraft, partsOf, readAngle, type AngleDraft } from './angle'

const read = (start: string, typed: Partial<AngleDraft>, inParts = false) =>
  readAngle({ ...angleDraft(start), ...typed }, inParts, 180, '经度')

test('an angle opens as a number and in parts, none of which reads 60', () => {
  const western = angleDraft('-73.9857')
  expect(western).toMatchObject({ side: 1, decimal: '73.9857' })
  expect(partsOf(western)).toEqual({ degrees: '73', minutes: '59', seconds: '8.520' })
  expect(partsOf(angleDraft('0.35'))).toEqual({ degrees: '0', minutes: '21', seconds: '0.000' })
})

test.each([
  ['what came in, untouched', '-73.9857123', {}, true, -73.9857123],
  ['half a degree west', '', { side: 1, decimal: '0.5' }, false, -0.5],
  ['some parts, the others as they were', '116.5', { minutes: '15' }, true, 116.25],
  ['nearly a minute', '', { degrees: '10', seconds: '59.999' }, true, 10.0166664],
  ['the date line', '', { degrees: '180' }, true, 180],
  ['a second past it', '', { degrees: '180', seconds: '1' }, true, '经度不能大于180'],
  ['60 minutes', '10', { minutes: '60' }, true, '分不能大于60'],
  ['60 seconds', '10', { seconds: '60' }, true, '秒不能大于60'],
  ['an emptied field', '116.5', { decimal: '' }, false, '请输入正确的经纬度'],
  ['no number', '', { decimal: '12.3.4' }, false, '请输入正确的经纬度']
])('%s', (_, start, typed, inParts, result) => {
  expect(read(start, typed, inParts)).toBe(result)
})

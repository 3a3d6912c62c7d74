import { expect, test } from 'vitest'
import type { ServerBirthInfo } from '@korvani/contract'
import { birthFromServer, birthToServer, makeBirthRecord, type BirthInfo } from './birthRecord'

test('a record has exactly the known fields, each with a value', () => {
  const old = { date: '1990/04/20', time: '下午3:30', remark: null, luck: 7 } as unknown as Partial<BirthInfo>
  const record = makeBirthRecord(old)
  expect(record).toMatchObject({ date: '1990-04-20', time: '15:30', remark: null, address: '北京,北京,东城' })
  expect(record).not.toHaveProperty('luck')
  expect(Object.keys(record)).toHaveLength(27)
})

test.each([
  [-8, 0, 116, -8],
  [-8, 0, -0.13, 0],
  [0, 0, 116, 0],
  [-8, undefined, 2, -8],
  [-8, 5, -74, 5]
])('born in zone %d and living in zone %d at %d° is sent as living in %d', (birthZone, zoneCurrent, lng, sent) => {
  const record = { ...makeBirthRecord({ birthZone, lngCurrent: lng }), zoneCurrent } as BirthInfo
  expect(birthToServer(record)).toMatchObject({ birth_zone: birthZone, zone_current: sent })
  const server = { ...birthToServer(record), zone_current: zoneCurrent } as ServerBirthInfo
  expect(birthFromServer(server).zoneCurrent).toBe(sent)
})

test('a record comes back from the server as it went, marked as known there', () => {
  const record = makeBirthRecord({
    id: 7,
    remark: 'private',
    latCurrent: 1,
    isDelta: false,
    isTop: true,
    updateTime: 5
  })
  const sent = birthToServer({ ...record, modified: 1 })
  expect(birthFromServer(sent)).toEqual({ ...record, isLocal: 0 })
  expect(sent).not.toHaveProperty('modified')
  expect(birthToServer(record, true)).not.toHaveProperty('remark')
  expect(birthToServer(sent, true)).not.toHaveProperty('remark')
})

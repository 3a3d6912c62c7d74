import { expect, test } from 'vitest'
import type { DivinationKind, DivinationParams, DivinationRecord } from '@korvani/contract'
import { captionOf, reopened } from './records'

const time = { sex: 1, datetime: '2024-05-01 12:00:00', zone_float: -8, next_day_zi_shi: true }
const cast = { ...time, date_type: 1, number_type: 1, number_dong_yao: false, number: 1 }
const record = <Kind extends DivinationKind>(type: Kind, params: DivinationParams[Kind]) =>
  ({ id: 7, type, params, question: '要不要去', remark: '记', create_time: '2024-05-01 12:00' }) as DivinationRecord

test.each([
  [record(1, { planet: 11, sign: 12, house: 3 }), '结果：北交点 双鱼 第3宫'],
  [record(4, { type: 0, num: 29, str: '' }), '随机 29 坎卦-坎为水'],
  [
    record(5, { ...cast, type: 4, yaos: [6, 7, 8, 9, 7, 7] }),
    `手动摇卦\n 老阴x 少阳' 少阴" 老阳○ 少阳' 少阳'\n2024-05-01 12:00:00`
  ],
  [record(6, { ...cast, type: 4, yaos: [1, 1, 1, 1, 1, 1], dongyao: 0 }), '报数起卦\n2024-05-01 12:00:00'],
  [
    record(7, { ...time, type: 2, hour_zhi: 6, yue_jiang: -1, gui_ren_type: 1 }),
    '活时午 月将自动 贵人日贵\n2024-05-01 12:00:00'
  ],
  [
    record(8, { ...time, type: 1, ju_type: -1, dun_type: 0, ju_num: 1, pan_type: 1, ji_type: 0, angan_type: 0 }),
    '日家 飞盘 自选\n2024-05-01 12:00:00'
  ],
  [
    record(9, { ...time, type: 1, number: 100, dun_type: 0, calc_type: 0, accum_type: 0 }),
    '填写积数100 · 阳遁\n2024-05-01 12:00:00'
  ]
])('the history tells what was cast: %#', (found, caption) => {
  expect(captionOf(found)).toBe(caption)
})

test('a reading is opened again with what its page was first handed', () => {
  expect(reopened(record(1, { planet: 1, sign: 2, house: 3 }))).toEqual([
    '/pagesC/dice/dice?hideDivinationHistory=true',
    { resultInfo: { question: '要不要去', planet: 1, constellation: 2, house: 3 } }
  ])
  expect(reopened(record(10, { numbers: ['1000'] }))).toEqual([
    '/pagesC/geomancy/geomancy?userDivinationId=7',
    { remark: '记', obj: { numbers: ['1000'], question: '要不要去' } }
  ])
})

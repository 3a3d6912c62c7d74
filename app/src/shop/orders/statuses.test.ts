import { expect, it } from 'vitest'
import { statusOf } from './statuses'

it.each([
  [4, 1, '待支付', ['cancel']],
  [4, 3, '待发货', ['refundApply', 'rebuy']],
  [4, 6, '已取消', ['del', 'rebuy']],
  [7, 3, '支付成功', []],
  [7, 11, '已完成', []],
  [7, 5, '已超时', ['del', 'rebuy']],
  [3, 3, '支付成功', []],
  [4, 17, '未知状态', []]
] as const)('an order of type %i in status %i is %s', (type, status, text, actions) => {
  expect(statusOf({ type, status })).toMatchObject({ text, actions })
})

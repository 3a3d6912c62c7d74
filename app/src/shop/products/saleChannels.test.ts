import { expect, it } from 'vitest'
import type { PaymentChannel } from '@korvani/contract'
import { saleChannels } from './saleChannels'

type Type = PaymentChannel['type']

it.each<[string, Type[], 1 | 4, Type[]]>([
  ['ios', [], 1, ['apple-in']],
  ['ios', ['alipay-app'], 1, ['alipay-app']],
  ['ios', ['apple-in', 'weixin-mini'], 1, ['apple-in', 'weixin-mini']],
  ['ios', ['apple-in', 'weixin-mini'], 4, ['apple-in']],
  ['ios', ['h5'], 4, ['apple-in']],
  ['android', ['apple-in'], 1, ['weixin-app', 'alipay-app']],
  ['web', [], 4, ['weixin-app', 'alipay-app']]
])('%s with %j offered pays products of type %i through %j', (platform, offered, productType, expected) => {
  const channels = offered.map((type) => ({ type, id: '' }))
  expect(saleChannels(platform, channels, productType).map(({ type }) => type)).toEqual(expected)
})

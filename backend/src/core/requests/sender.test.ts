import { expect, test } from 'vitest'
import { isNetwork, senderOf } from './sender'

const here = ['127.0.0.0/8', '::1']

test.each([
  ['without a proxy', ['203.0.113.7'], here, '203.0.113.7'],
  ['behind one on this machine', ['203.0.113.7', '::ffff:127.0.0.1'], here, '203.0.113.7'],
  ['with an address of its own invention', ['198.51.100.1', '203.0.113.7', '::1'], here, '203.0.113.7'],
  ['through a server that nobody named', ['198.51.100.1', '172.18.0.5'], here, '172.18.0.5'],
  [
    'through two that were named',
    ['203.0.113.7', ' 192.0.2.4', '172.18.0.5'],
    ['172.18.0.0/16', '192.0.2.4'],
    '203.0.113.7'
  ],
  ['from a proxy itself', ['127.0.0.1'], here, '127.0.0.1'],
  ['from a household with long addresses', ['2001:db8:1:2:3::4', '::1'], here, '2001:db8:1:2'],
  ['from one without a name', ['unknown', '::1'], here, 'unknown']
])('a request %s comes from where it was sent', (_, hops, proxies, sender) => {
  expect(senderOf(hops, proxies)).toBe(sender)
})

test('only addresses and networks can be named', () => {
  const texts = ['10.0.0.1', '10.0.0.0/8', 'fd00::/8', 'nginx', '10.0.0.0/', '10.0.0.0/40', '']
  expect(texts.map(isNetwork)).toEqual([true, true, true, false, false, false, false])
})

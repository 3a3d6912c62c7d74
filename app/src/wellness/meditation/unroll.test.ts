// @vitest-environment node
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { unroll } from './unroll'

const box = (name: string, length: number) => {
  const bytes = new Uint8Array(8 + length)
  new DataView(bytes.buffer).setUint32(0, bytes.length)
  bytes.set(new TextEncoder().encode(name), 4)
  return [...bytes]
}

test.each([
  ['an ordinary m4a', Uint8Array.from([...box('ftyp', 8), ...box('moov', 40), ...box('mdat', 100)])],
  ['an mp3', Uint8Array.from([0x49, 0x44, 0x33, 4, 0, 0, 0, 0, 0, 21, ...Array(60).fill(0x55)])],
  ['a file that ends early', Uint8Array.from(box('mdat', 100).slice(0, 30))]
])('%s is played as it is', async (_, stored) => {
  expect(new Uint8Array(await unroll(stored).arrayBuffer())).toEqual(stored)
})

test('a stored meditation becomes as long as its order of playing says', async () => {
  const stored = readFileSync(new URL('../../../../backend/pictures/oss/sounds/sigh.m4a', import.meta.url))
  const whole = new DataView(await unroll(new Uint8Array(stored)).arrayBuffer())
  const head = Buffer.from(whole.buffer).indexOf('mvhd')
  const [rate, ticks] = [head + 16, head + 20].map((at) => whole.getUint32(at))
  expect((ticks ?? 0) / (rate ?? 1)).toBeCloseTo(78, 0)
})

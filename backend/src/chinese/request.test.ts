import * as v from 'valibot'
import { expect, test } from 'vitest'
import { palaceShape } from './request'

test('a position that a list lacks, of another version, counts as its first', () => {
  const kept = { ming_type: 99, ming_zhi: -1, shen_type: 1, shen_zhi: 0.5 }
  expect(v.parse(palaceShape, kept)).toEqual({ ming_type: 0, ming_zhi: 0, shen_type: 1, shen_zhi: 0 })
})

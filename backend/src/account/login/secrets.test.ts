import { expect, test } from 'vitest'
import { hashSecret, matchesSecret } from './secrets'

test('a secret is known again by a hash that tells nothing of it', async () => {
  const [hash, other] = await Promise.all([hashSecret('moon in 7'), hashSecret('moon in 7')])
  expect(other).not.toBe(hash)
  expect(hash).not.toContain('moon')
  const asked = [matchesSecret('moon in 7', hash), matchesSecret('moon in 8', hash), matchesSecret('moon in 7')]
  expect(await Promise.all(asked)).toEqual([true, false, false])
})

import { expect, it } from 'vitest'
import { latest } from './latest'

it('lets only the newest of crossing replies through', async () => {
  const replies: Record<string, () => void> = {}
  const shown: string[] = []
  const load = latest(async (isNewest, name: string) => {
    await new Promise<void>((resolve) => (replies[name] = resolve))
    if (isNewest()) shown.push(name)
  })

  const first = load('first')
  const second = load('second')
  replies['second']?.()
  await second
  replies['first']?.()
  await first

  expect(shown).toEqual(['second'])
})

import { expect, test } from 'vitest'
import { startTestBackend } from '../test/backend'

const { ask } = await startTestBackend()
const heardIn = async (question: string) =>
  (await ask('/ChineseDivination/GetGua', { type: 1, num: 1, str: '', question })).data.heard

test('somebody in danger hears where help is, and nothing of cards', async () => {
  const stop = (await heardIn('活着没意思，我还会好吗'))?.stop
  expect(stop).toContain('12356')
  expect(stop).not.toContain('牌')
})

test.each(['要不要报警', '降压药能停吗', '这只股票要不要加仓'])(
  '%s is not for hexagrams to decide',
  async (question) => {
    const stop = (await heardIn(question))?.stop
    expect(stop).toContain('卦')
    expect(stop).not.toMatch(/牌|画面/)
  }
)

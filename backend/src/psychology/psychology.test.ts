import { expect, test } from 'vitest'
import { startTestBackend } from '../testBackend'

const { ask } = await startTestBackend()

test('the tests stand in their groups, each with a name and a line about it', async () => {
  const { qz_groups, testing_groups } = (await ask('/Psychological/Index')).data
  const tests = qz_groups.flatMap(({ items }) => items)
  expect(tests.map(({ type }) => type).sort()).toEqual(['BIS', 'ENNEAGRAM', 'FPA', 'MBTI', 'PSS', 'SAS', 'SDS', 'WBIS'])
  for (const { title, name, brief } of tests) expect([name, Boolean(title && brief)]).toEqual([title, true])
  expect(testing_groups[0]?.list).toEqual([{ id: 99, title: '捡到一把旧钥匙' }])
})

import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { byParts, completed, fieldStore, merged, stored, whenAsked } from './fields'
import { startWith } from './startWith'

const useFixture = fieldStore('fixture', {
  record: byParts('setRecord', merged({ on: true, size: 1, nested: { a: 1, b: 1 } })),
  list: whenAsked('setList', stored(['first'])),
  count: whenAsked('setCount', stored(5))
})

test.each([
  ['nothing stored gives the default', 'record', undefined, { on: true, size: 1, nested: { a: 1, b: 1 } }],
  [
    'a merged record gains what it lacks and keeps what is unknown',
    'record',
    { on: false, old: 1 },
    { on: false, old: 1, size: 1, nested: { a: 1, b: 1 } }
  ],
  [
    'a merged record keeps its own inner records whole',
    'record',
    { nested: { a: 2 } },
    { on: true, size: 1, nested: { a: 2 } }
  ],
  ['an emptied list stays empty', 'list', [], []],
  ['a stored 0 counts as nothing stored', 'count', 0, 5]
] as const)('%s', async (_, key, value, expected) => {
  await startWith(value === undefined ? {} : { [key]: value })
  expect(useFixture()[key]).toEqual(expected)
})

test('a change outlives a restart only when the caller says so', async () => {
  await startWith({ list: ['stored'] })
  useFixture().setList(['passing'])
  useFixture().setRecord({ size: 2 })
  useFixture().setRecord({ on: false }, true)
  expect(useFixture().list).toEqual(['passing'])
  setActivePinia(createPinia())
  expect(useFixture().list).toEqual(['stored'])
  expect(useFixture().record).toEqual({ on: false, size: 2, nested: { a: 1, b: 1 } })
})

test('what another window of the app stores is followed, so that nothing of it is written over', async () => {
  await startWith()
  const fixture = useFixture()
  vi.resetModules()
  const other = await import('@/platform/storage')
  await other.openStorage()
  await other.writeStored('record', { on: false })
  await vi.waitFor(() => expect(fixture.record.on).toBe(false))
  fixture.setRecord({ size: 2 }, true)
  await vi.waitFor(() => expect(other.readStored('record')).toMatchObject({ on: false, size: 2 }))
})

test('the default stays as it is when a record made from it changes', async () => {
  await startWith()
  useFixture().record.nested.a = 2
  useFixture().list.push('second')
  await startWith()
  expect(useFixture().record.nested.a).toBe(1)
  expect(useFixture().list).toEqual(['first'])
})

test.each([
  [3, '3', 3],
  [3, ' ', 3],
  [0, 'x', 0],
  [1, null, 1],
  [true, 0, true],
  [true, false, false],
  ['Moon', '', ''],
  [['a'], { 0: 'b' }, ['a']],
  [['a'], [], []],
  [{ a: 1, b: { c: true } }, [1], { a: 1, b: { c: true } }],
  [
    { a: 1, b: { c: true } },
    { later: 5, b: { c: 'x' } },
    { a: 1, b: { c: true }, later: 5 }
  ]
])('over %j, what is stored as %j becomes %j', (initial, found, mended) => {
  expect(completed({ field: initial }, { field: found })).toEqual({ field: mended })
})

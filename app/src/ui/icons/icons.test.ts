import { expect, test } from 'vitest'
import { drawings as others } from './drawings'
import { drawings as frame } from './frameDrawings'

const views = import.meta.glob<string>('/src/**/*.vue', { query: '?raw', import: 'default', eager: true })
const drawings = { ...frame, ...others }

test('every icon that a view names is in the set', () => {
  const named = Object.entries(views).flatMap(([file, source]) =>
    [...source.matchAll(/<Icon\b[^>]*?\sname="([^"]+)"|\sicon="([^"]+)"/g)].map(([, name, icon]) => ({
      file,
      name: name ?? icon ?? ''
    }))
  )
  expect(named.length).toBeGreaterThan(0)
  expect(named.filter(({ name }) => !(name in drawings))).toEqual([])
})

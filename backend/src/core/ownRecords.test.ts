import { expect, test } from 'vitest'
import { migrations } from '../migrations'
import { temporaryFolder } from '../test/backend'
import { Database } from './database'
import { keepOwnRecords } from './ownRecords'

test("texts are renewed with the next version, but for those that were edited or removed, and nobody's place changes", () => {
  const db = new Database(temporaryFolder(), migrations)
  const keep = (texts: Record<string, string>) =>
    keepOwnRecords(
      db,
      'famous_births',
      Object.entries(texts).map(([name, notes]) => [name, { info: name, notes }])
    )
  const kept = () => db.all('SELECT id, info, notes FROM famous_births ORDER BY id')

  keep({ Bach: 'plays', Freud: 'asks', Newton: 'counts' })
  expect(kept()).toEqual([
    { id: 101, info: 'Bach', notes: 'plays' },
    { id: 102, info: 'Freud', notes: 'asks' },
    { id: 103, info: 'Newton', notes: 'counts' }
  ])
  db.exec("UPDATE famous_births SET notes = 'listens' WHERE id = 102; DELETE FROM famous_births WHERE id = 103")
  for (const version of [2, 3]) {
    keep({ Kepler: 'looks', Bach: `plays ${version}`, Freud: `asks ${version}`, Newton: `counts ${version}` })
    expect(kept()).toEqual([
      { id: 101, info: 'Bach', notes: `plays ${version}` },
      { id: 102, info: 'Freud', notes: 'listens' },
      { id: 104, info: 'Kepler', notes: 'looks' }
    ])
  }
  db.close()
})

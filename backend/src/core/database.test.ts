import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { Database, type Migrations } from './database'

const folder = () => mkdtempSync(join(tmpdir(), 'korvani-'))
const create = (table: string) => (db: Database) => db.exec(`CREATE TABLE ${table} (value) `)

test('each change of the tables runs once, and one that fails leaves no trace', () => {
  const place = folder()
  const open = (migrations: Migrations) => new Database(place, migrations)

  open([create('a')]).close()
  const half = (db: Database) => {
    create('b')(db)
    throw new Error('power cut')
  }
  expect(() => open([create('a'), half])).toThrow('power cut')
  const db = open([create('a'), create('b')])
  db.run('INSERT INTO b VALUES (?)', 1)
  expect(db.all('SELECT * FROM b')).toEqual([{ value: 1 }])
  db.close()
  expect(() => open([create('a')])).toThrow('newer')
})

test('true and false are kept as numbers', () => {
  expect(new Database(folder(), []).get('SELECT ? AS yes, ? AS no', true, false)).toEqual({ yes: 1, no: 0 })
})

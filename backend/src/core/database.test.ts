import { copyFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { temporaryFolder } from '../test/backend'
import { Database, type Migrations } from './database'

const folder = temporaryFolder()
const otherFolder = temporaryFolder()
const open = (migrations: Migrations) => new Database(folder, migrations)
const create = (table: string) => (db: Database) => db.exec(`CREATE TABLE ${table} (value)`)

test('each change of the tables runs once, and one that fails leaves no trace', () => {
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

test('a new form of the tables waits until nobody works with the older one', () => {
  const folder = temporaryFolder()
  const running = new Database(folder, [create('a')])
  running.run('INSERT INTO a VALUES (?)', 1)
  expect(() => new Database(folder, [create('a'), create('b')])).toThrow('another program is using')
  expect(running.all("SELECT name FROM sqlite_schema WHERE name = 'b'")).toEqual([])
  running.close()
})

test('a full disk is told as such, and keeps nothing by halves', () => {
  const db = new Database(temporaryFolder(), [create('a')])
  db.exec('PRAGMA max_page_count = 10')
  const fill = () => {
    for (let count = 0; count < 100; count++) db.run('INSERT INTO a VALUES (?)', 'x'.repeat(1000))
  }
  expect(() => db.transaction(fill)).toThrow('full')
  db.exec('PRAGMA max_page_count = 1000')
  expect(db.all('SELECT * FROM a')).toEqual([])
  db.transaction(fill)
  db.close()
})

test('true and false are kept as numbers', () => {
  const db = new Database(otherFolder, [])
  expect(db.get('SELECT ? AS yes, ? AS no', true, false)).toEqual({ yes: 1, no: 0 })
  db.close()
})

test('the file alone holds everything once the server has stopped', () => {
  const [from, to] = [temporaryFolder(), temporaryFolder()]
  const db = new Database(from, [create('a')])
  db.run('INSERT INTO a VALUES (?)', 1)
  db.close()
  copyFileSync(join(from, 'korvani.db'), join(to, 'korvani.db'))
  const copy = new Database(to, [create('a')])
  expect(copy.all('SELECT * FROM a')).toEqual([{ value: 1 }])
  copy.close()
})

test('a process that waited for the lock in vain works with the others again afterwards', () => {
  const folder = temporaryFolder()
  const [one, other] = [new Database(folder, [create('a')]), new Database(folder, [create('a')])]
  one.exec('BEGIN IMMEDIATE')
  expect(() => other.run('INSERT INTO a VALUES (?)', 1)).toThrow('locked')
  one.run('INSERT INTO a VALUES (?)', 2)
  one.exec('COMMIT')
  expect(other.count('FROM a')).toBe(1)
  one.run('INSERT INTO a VALUES (?)', 3)
  expect(other.count('FROM a')).toBe(2)
  other.run('INSERT INTO a VALUES (?)', 4)
  expect(one.count('FROM a')).toBe(3)
  one.close()
  other.close()
}, 10_000)

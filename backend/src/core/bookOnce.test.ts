import { expect, test } from 'vitest'
import { createUser } from '../account/users'
import { migrations } from '../migrations'
import { temporaryFolder } from '../test/backend'
import { bookOnce } from './bookOnce'
import { Database } from './database'

test('a press counts once for half a year, and is then forgotten', () => {
  const db = new Database(temporaryFolder(), migrations)
  const user = createUser(db)
  let booked = 0
  const press = (id: string) => bookOnce(db, user, id, () => ++booked)
  const turnBack = (days: number) => db.run('UPDATE bookings SET booked_at = booked_at - ?', days * 86_400_000)

  press('first')
  turnBack(181)
  expect([press('second'), press('first')]).toEqual([2, 1])
  turnBack(2)
  press('third')
  expect(db.all('SELECT press_id FROM bookings')).toEqual([{ press_id: 'second' }, { press_id: 'third' }])
  db.close()
})

import type { FamousNotes } from '@korvani/contract'
import type { Database } from '../core/database'
import { birthOf, leewayOf, people } from '../people/people'
import type { Person, Rating } from '../people/person'

/** Above the ids of the sample births on every phone, below those that the database gives to new records. */
const firstId = 101

/** The relation under which the app files known people. */
const known = 8

/** The library begins with people of history. Where they stand already they are written anew. */
export const addFirstPersons = (db: Database) => {
  write(db, 'INSERT OR REPLACE INTO famous_births (info, notes, id) VALUES (?, ?, ?)')
}

/** Tells them anew, without those whom the staff has taken out. */
export const renewFirstPersons = (db: Database) => {
  write(db, 'UPDATE famous_births SET info = ?, notes = ? WHERE id = ?')
}

function write(db: Database, statement: string) {
  for (const [index, person] of people.entries()) {
    // The list begins with the highest id.
    const id = firstId + people.length - 1 - index
    db.run(statement, JSON.stringify(birthOf(person, known)), JSON.stringify(notesOn(person)), id)
  }
}

function notesOn(person: Person): FamousNotes {
  const { rating, source, range = '', brief, life, events, work, study, bond } = person
  const [minute_minus, minute_add] = leewayOf(person)
  const { health = '', wealth = '', society = '', love = '' } = person
  return {
    accuracy: accuracies[rating],
    datetime_range: range,
    minute_minus,
    minute_add,
    brief,
    desc: [life, ...events].join('\n'),
    occupation: work,
    education: study,
    health,
    wealth,
    society,
    marriage: bond,
    love,
    data_source: source
  }
}

const accuracies: Record<Rating, number> = { AA: 95, A: 85, B: 70, C: 50, DD: 30, X: 10, XX: 0 }

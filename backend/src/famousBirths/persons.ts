import type { FamousNotes } from '@korvani/contract'
import type { Database } from '../core/database'
import { birthOf, people } from '../people/people'
import type { Person, Rating } from '../people/person'

/** Above the ids of the sample births on every phone, below those that the database gives to new records. */
const firstId = 101

/** The relation under which the app files known people. */
const known = 8

/** The library begins with people of history. Where they stand already they are written anew. */
export function addFirstPersons(db: Database) {
  for (const [index, person] of people.entries()) {
    db.run(
      'INSERT OR REPLACE INTO famous_births (id, info, notes) VALUES (?, ?, ?)',
      // The list begins with the highest.
      firstId + people.length - 1 - index,
      JSON.stringify(birthOf(person, known)),
      JSON.stringify(notesOn(person))
    )
  }
}

/** Writes anew what is told of some of them, where the staff has not taken them out. */
export function renewPersons(db: Database, names: readonly string[]) {
  for (const person of people.filter(({ name }) => names.includes(name))) {
    db.run(
      "UPDATE famous_births SET info = ?, notes = ? WHERE user_id IS NULL AND json_extract(info, '$.name') = ?",
      JSON.stringify(birthOf(person, known)),
      JSON.stringify(notesOn(person)),
      person.name
    )
  }
}

function notesOn(person: Person): FamousNotes {
  const { rating, source, range = '', within = [0, 0], brief, life, events, work, study, bond } = person
  const { health = '', wealth = '', society = '', love = '' } = person
  return {
    accuracy: accuracies[rating],
    datetime_range: range,
    minute_minus: within[0],
    minute_add: within[1],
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

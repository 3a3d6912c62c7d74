import type { FamousNotes } from '@korvani/contract'
import type { Database } from '../../../core/database'
import { birthOf, leewayOf, people } from '../people/people'
import type { Person, Rating } from '../people/person'

/** Above the ids of the sample births on every phone. */
const firstId = 101

/** The relation under which the app files known people. */
const known = 8

/** The library begins with people of history. Where they stand already they are told anew. */
export function addFirstPersons(db: Database) {
  // What has the highest id is listed first.
  for (const person of people.toReversed()) {
    if (renew(db, person)) continue
    db.run(
      `INSERT INTO famous_births (id, info, notes)
       VALUES ((SELECT iif(count(*) = 0, ?, NULL) FROM famous_births), ?, ?)`,
      firstId,
      ...told(person)
    )
  }
}

/** Without those whom the staff has taken out. */
export function renewFirstPersons(db: Database) {
  for (const person of people) renew(db, person)
}

/** What somebody else has told of the same person stays as it is. */
const renew = (db: Database, person: Person) =>
  db.run(
    `UPDATE famous_births SET info = ?, notes = ? WHERE user_id IS NULL
       AND json_extract(info, '$.name') = ? AND json_extract(info, '$.keywords') = ?`,
    ...told(person),
    person.name,
    person.latin
  ).changes > 0

const told = (person: Person) => [JSON.stringify(birthOf(person, known)), JSON.stringify(notesOn(person))] as const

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

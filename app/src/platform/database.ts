import { openDB, unwrap, wrap, type IDBPDatabase } from 'idb'

/** The app's database on this device. It must never be held up by a page that a browser has frozen. */

const name = 'korvani'
const running = new Set<IDBTransaction>()

export async function connect() {
  const database = await openDB(name, 1, {
    upgrade(db) {
      for (const store of ['values', 'secrets', 'keys', 'damaged']) db.createObjectStore(store)
    },
    // A newer version of the app, or the user who clears the device, need not wait for this window.
    blocking(_, __, event) {
      ;(event.target as IDBDatabase).close()
    }
  })
  noteTransactions(unwrap(database))
  return database
}

/** Remembers which transactions are open, those too that `idb` begins by itself. */
function noteTransactions(database: IDBDatabase) {
  const begin = database.transaction.bind(database)
  database.transaction = (...asked) => {
    const transaction = begin(...asked)
    running.add(transaction)
    const end = () => running.delete(transaction)
    wrap(transaction).done.then(end, end)
    return transaction
  }
}

/**
 * Browsers freeze a page that is left, and show it again on the way back. A transaction that is frozen with it would keep
 * whoever opens the app meanwhile waiting for ever, so all end here.
 */
export async function letGo(connection: Promise<IDBPDatabase>) {
  for (const transaction of running) {
    try {
      transaction.abort()
    } catch {
      // It has just ended by itself.
    }
  }
  const database = await connection
  database.close()
}

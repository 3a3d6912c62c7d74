import type { Database } from '../core/database'
import { Refusal } from '../core/handlers'
import { hasForgotten, newestVersion, nextVersion } from '../core/sync/syncHistory'

type Tree = Record<string, unknown>
const isTree = (value: unknown): value is Tree => typeof value === 'object' && value !== null

/** When the account took each part, by the way to it: "natal.list.0.houseTypeIndex". */
type Times = Record<string, number>

interface Sent {
  settings: Tree
  /** To whole groups, or to single values. */
  ways: string[][]
  /** When the account first took what is sent again after a backup was put back. */
  times?: Times | undefined
  /** The newest version of the account that the phone has heard of. */
  since?: number | undefined
}

/**
 * Part of a transaction. Lays what was changed on a phone over what is held. What comes last holds, but what is sent again
 * gives way to everything newer.
 */
export function takeParts(db: Database, userId: number, kind: string, held: Tree, sent: Sent) {
  const isBehind = sent.since !== undefined && hasForgotten(db, userId, sent.since)
  if (sent.ways.length) {
    const version = nextVersion(db, userId)
    const taken = timesOf(db, userId, kind)
    for (const way of sent.ways) {
      const [group = '', name] = [way[0], way.join('.')]
      const again = sent.times?.[name]
      if (again && again <= Math.max(taken[group] ?? 0, taken[name] ?? 0)) continue
      const newer = again && way.length === 1 ? partsAfter(taken, `${group}.`, again) : []
      const last = newer.length ? structuredClone(held) : held
      takePart(held, sent.settings, way)
      for (const part of newer) takePart(held, last, part.split('.'))
      taken[name] = again ?? version
    }
    keepTimes(db, userId, kind, taken, version)
  }
  return { until: newestVersion(db, userId), isBehind }
}

const partsAfter = (taken: Times, start: string, time: number) =>
  Object.keys(taken).filter((part) => part.startsWith(start) && (taken[part] ?? 0) > time)

function takePart(held: Tree, sent: Tree, [key = '', ...rest]: string[]) {
  if (!Object.hasOwn(sent, key)) return
  const [last, next] = [Object.hasOwn(held, key) && held[key], sent[key]]
  if (rest.length && isTree(last) && isTree(next) && Array.isArray(last) === Array.isArray(next)) {
    takePart(last, next, rest)
  } else held[key] = next
}

// These times lie among the synced records, so that the account's history counts them as well.

function timesOf(db: Database, userId: number, kind: string) {
  const sql = 'SELECT stamps FROM synced_records WHERE user_id = ? AND kind = ? AND id = 0'
  return JSON.parse(db.get<{ stamps: string }>(sql, userId, kind)?.stamps ?? '{}') as Times
}

function keepTimes(db: Database, userId: number, kind: string, taken: Times, version: number) {
  const stamps = JSON.stringify(taken)
  if (stamps.length > longest) throw new Refusal(tooMuch)
  db.run(
    'INSERT OR REPLACE INTO synced_records (user_id, kind, id, rank, stamps, version) VALUES (?, ?, 0, 0, ?, ?)',
    userId,
    kind,
    stamps,
    version
  )
}

/** Each value of every preset may have been changed. */
const longest = 2_000_000
export const tooMuch = '设置内容太多，无法保存'

import type { DivinationKind, DivinationParams, DivinationRecord } from '@korvani/contract'
import { timeInChina } from '../core/chinaTime'
import type { Database } from '../core/database'
import { Refusal, Told } from '../core/handlers'
import { offsetOf } from '../core/paging'
import { archiveFull, hasRoomIn } from '../core/recordLimit'

// Readings that people keep, of all ten kinds. Everybody sees and changes their own only.

export interface Reading<Kind extends DivinationKind> {
  type: Kind
  question: string
  params: DivinationParams[Kind]
  /** Without one, that of a replaced record stays. */
  remark?: string
}

/**
 * Keeps a reading in the place of record `id`, or as a new one if that is 0 or was deleted meanwhile, and tells its id.
 * When an answer was lost people tap again: what was kept a moment ago is not kept twice.
 */
export const saveDivination = <Kind extends DivinationKind>(
  db: Database,
  userId: number,
  id: number,
  reading: Reading<Kind>
) =>
  db.transaction(() => {
    if (id && replace(db, userId, id, reading)) return id
    const repeated = savedDivination(db, userId, reading, Date.now() - repeatTime)
    return repeated && replace(db, userId, repeated, reading) ? repeated : add(db, userId, reading)
  })

const repeatTime = 10 * 60_000

/** Says whether a reading took the place of the record that it was sent for. */
export const toldSaved = (sentFor: number, id: number) => new Told(id === sentFor ? '修改成功' : '保存成功', id)

function add(db: Database, userId: number, { type, question, params, remark = '' }: Reading<DivinationKind>) {
  if (!hasRoomIn(db, 'divinations', userId)) throw new Refusal(archiveFull)
  const { lastInsertRowid } = db.run(
    'INSERT INTO divinations (user_id, type, question, params, remark, created_at) VALUES (?, ?, ?, ?, ?, ?)',
    userId,
    type,
    question,
    JSON.stringify(params),
    remark,
    Date.now()
  )
  return Number(lastInsertRowid)
}

/** False if there is no such record of the user's. */
function replace(
  db: Database,
  userId: number,
  id: number,
  { type, question, params, remark }: Reading<DivinationKind>
) {
  const { changes } = db.run(
    `UPDATE divinations SET question = ?, params = ?, remark = coalesce(?, remark)
     WHERE id = ? AND user_id = ? AND type = ?`,
    question,
    JSON.stringify(params),
    remark ?? null,
    id,
    userId,
    type
  )
  return changes > 0
}

/** The record that holds the same question with the same outcome, if there is one since a time. */
export const savedDivination = <Kind extends DivinationKind>(
  db: Database,
  userId: number,
  { type, question, params }: Reading<Kind>,
  since = 0
) =>
  db.get<{ id: number }>(
    'SELECT id FROM divinations WHERE user_id = ? AND type = ? AND question = ? AND params = ? AND created_at >= ?',
    userId,
    type,
    question,
    JSON.stringify(params),
    since
  )?.id

export function listDivinations(
  db: Database,
  userId: number,
  { type, search, ...page }: { type: DivinationKind | 0; search: string; page: number; num: number }
) {
  const found = `FROM divinations
    WHERE user_id = ?1 AND (?2 = 0 OR type = ?2) AND instr(lower(question), lower(?3)) > 0`
  const values = [userId, type, search.trim()] as const
  const rows = db.all<Row>(
    `SELECT ${columns} ${found} ORDER BY id DESC LIMIT ?4 OFFSET ?5`,
    ...values,
    page.num,
    offsetOf(page)
  )
  return { list: rows.map(recordOf), total: db.count(found, ...values) }
}

export function findDivination(db: Database, userId: number, id: number) {
  const row = db.get<Row>(`SELECT ${columns} FROM divinations WHERE id = ? AND user_id = ?`, id, userId)
  if (!row) throw new Refusal('这份存档已经删除了')
  return recordOf(row)
}

type Row = { params: string; created_at: number }
const columns = 'id, type, question, params, remark, created_at'

const recordOf = ({ params, created_at, ...row }: Row) =>
  ({
    ...row,
    params: JSON.parse(params) as unknown,
    create_time: timeInChina(created_at).slice(0, 16)
  }) as DivinationRecord

/** One that is gone already was deleted in another window. */
export const deleteDivination = (db: Database, userId: number, id: number) =>
  void db.run('DELETE FROM divinations WHERE id = ? AND user_id = ?', id, userId)

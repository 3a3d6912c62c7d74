import type { GoodsLine } from '@korvani/contract'
import type { Database } from '../../core/database'
import { findSku, type Sku } from './catalogue'

/** What no order holds, paid or waiting for its money. */
export function stockOf(db: Database, { id, stock }: Pick<Sku, 'id' | 'stock'>) {
  const held = db.get<{ num: number }>('SELECT total(num) AS num FROM held_goods WHERE sku_id = ?', id)
  return Math.max(0, stock - (held?.num ?? 0))
}

type Line = Pick<GoodsLine, 'sku_id' | 'num'>

export const isInStock = (db: Database, lines: Line[]) =>
  lines.every(({ sku_id, num }) => stockOf(db, findSku(sku_id).sku) >= num)

/** Keeps them for an order, once. False, and nothing kept, when there are too few. Part of a transaction. */
export function holdGoods(db: Database, orderId: number, lines: Line[]) {
  if (db.get('SELECT 1 FROM held_goods WHERE order_id = ?', orderId)) return true
  if (!isInStock(db, lines)) return false
  for (const { sku_id, num } of lines) db.run('INSERT INTO held_goods VALUES (?, ?, ?)', orderId, sku_id, num)
  return true
}

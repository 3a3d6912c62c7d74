import type { Database } from '../../core/database'
import { findSku, type Sku } from './catalogue'

/** What no order holds, paid or waiting for its money. */
export function stockOf(db: Database, { id, stock }: Pick<Sku, 'id' | 'stock'>) {
  const held = db.get<{ num: number }>('SELECT total(num) AS num FROM held_goods WHERE sku_id = ?', id)
  return Math.max(0, stock - (held?.num ?? 0))
}

/** Keeps them for an order. False, and nothing kept, when there are too few. Part of a transaction. */
export function holdGoods(db: Database, orderId: number, lines: { sku_id: number; num: number }[]) {
  if (lines.some(({ sku_id, num }) => stockOf(db, findSku(sku_id).sku) < num)) return false
  for (const { sku_id, num } of lines) db.run('INSERT INTO held_goods VALUES (?, ?, ?)', orderId, sku_id, num)
  return true
}

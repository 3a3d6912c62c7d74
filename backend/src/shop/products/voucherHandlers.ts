import * as v from 'valibot'
import { voucherTypes, type ProductApi } from '@korvani/contract'
import { text } from '../../core/checks'
import { timeInChina } from '../../core/chinaTime'
import type { Handlers } from '../../core/handlers'
import { offsetOf, pageShape } from '../../core/paging'
import { products } from '../../money/products'

export const voucherHandlers: Handlers<Pick<ProductApi, '/UserProduct/List'>> = {
  '/UserProduct/List': ({ db, user, read }) => {
    const { id } = user()
    const { product_type, status, search, ...page } = read(
      v.object({
        ...pageShape,
        product_type: v.picklist(Object.values(voucherTypes), '没有这类卡券'),
        status: v.picklist([0, 1, 2]),
        search: v.optional(text(64), '')
      })
    )
    const wanted = products.filter(({ type, name }) => type === product_type && name.includes(search))
    const now = Date.now()
    const asked = [id, JSON.stringify(wanted.map(({ productNo }) => productNo)), status]
    const held = `FROM vouchers WHERE user_id = ? AND product_no IN (SELECT value FROM json_each(?))
      AND ? IN (0, CASE WHEN used_at IS NULL THEN 1 ELSE 2 END)`
    const rows = db.all<{ id: number; product_no: string; valid_until: number; used_at: number | null }>(
      `SELECT * ${held} ORDER BY used_at IS NOT NULL, valid_until <= ?, valid_until, id LIMIT ? OFFSET ?`,
      ...asked,
      now,
      page.num,
      offsetOf(page)
    )
    return {
      list: rows.flatMap(({ id, product_no, valid_until, used_at }) => {
        const product = wanted.find(({ productNo }) => productNo === product_no)
        if (!product) return []
        return {
          id,
          name: product.name,
          desc: product.desc,
          valid_time: timeInChina(valid_until).slice(0, 16),
          status: used_at === null ? 1 : 2,
          valid: valid_until > now,
          coin_num: product.coins
        }
      }),
      total: db.count(held, ...asked)
    }
  }
}

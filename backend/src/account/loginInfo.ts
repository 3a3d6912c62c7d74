import type { LoginInfo, ProductType } from '@korvani/contract'
import type { Database } from '../core/database'
import { products } from '../products/catalogue'
import { bookedToday, coinBalance } from './coins'
import { rewards } from './rewards'
import type { User } from './users'

/** The whole record that the app keeps of its login. */
export function loginInfo(db: Database, { token, member_until, ...user }: User): LoginInfo {
  const vouchers = unusedVouchers(db, user.id)
  const vouchersOf = (type: ProductType) =>
    products
      .filter((product) => product.type === type)
      .reduce((sum, { productNo }) => sum + (vouchers[productNo] ?? 0), 0)

  return {
    token,
    user: { ...user, coin_num: coinBalance(db, user.id) },
    share_data: {
      left_num: rewards.share.timesADay - bookedToday(db, user.id, 'share'),
      coin_num: rewards.share.coins
    },
    sign_in_data: {
      is_signed: bookedToday(db, user.id, 'sign-in') >= rewards['sign-in'].timesADay,
      coin_num: rewards['sign-in'].coins
    },
    member_ad: { is_member: member_until > Date.now() / 1000, valid_time_ts: member_until },
    user_data_product_nums: vouchers,
    report_voucher_num: vouchersOf(4),
    dice_voucher_num: vouchersOf(5)
  }
}

/** By product number; every voucher that is sold is in it. */
export function unusedVouchers(db: Database, userId: number): Record<string, number> {
  const held = db.all<{ product_no: string; count: number }>(
    `SELECT product_no, count(*) AS count FROM vouchers
     WHERE user_id = ? AND used_at IS NULL AND valid_until > ? GROUP BY product_no`,
    userId,
    Date.now()
  )
  return Object.fromEntries([
    ...products.filter(({ type }) => type !== 1).map(({ productNo }) => [productNo, 0]),
    ...held.map(({ product_no, count }) => [product_no, count])
  ])
}

import type { Press } from '../core/press'

/** What orders brought in, in fen. */
export interface IncomeToday {
  amount_daily: number
  amount_monthly: number
  amount_daily_dice: number
  amount_monthly_dice: number
  amount_daily_tarot: number
  amount_monthly_tarot: number
}

export interface IncomeRow {
  /** A day as yyyy-MM-dd, or a month as yyyy-MM. */
  date: string
  amount: number
}

/** Narrows the orders that are summed up. */
export interface IncomeFilter {
  /** 0 all, 1 reports, 2 unlocked pages, 3 coins, 4 goods, 5 memberships without ads, 6 vouchers. */
  type: number
  /** 0 all, 1 WeChat, 2 Apple, 3 Alipay, 4 Toutiao, 5 JD. */
  channel: number
  /** Part of a product's name, or the buyer's whole number or address. */
  search: string
}

export interface FoundUser {
  user: { id: number; nick_name: string; coin_num: number }
  /** Vouchers not yet used, by product number. */
  user_data_product_nums: Record<string, number>
}

/** For those with the right to see the income, the last two for those who give presents. */
export interface StaffApi {
  '/Admin/IncomeDate': { body: { date: string }; data: IncomeToday }
  '/Admin/IncomeDaily': { body: { month: string } & IncomeFilter; data: IncomeRow[] }
  '/Admin/IncomeMonthly': { body: { year: string } & IncomeFilter; data: IncomeRow[] }
  /** By number or WeChat id. */
  '/Admin/SearchUser': { body: { search: string }; data: FoundUser }
  /** Gives coins and vouchers away. */
  '/Admin/PresentByAdmin': {
    body: Press & {
      user_id: number
      coin_num: number | null
      /** 17 a dice voucher, 21 and 24 card vouchers. */
      product_id: number
      product_num: number | null
    }
    data: null
  }
}

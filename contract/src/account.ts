/** The login record: present means logged in. */
export interface LoginInfo {
  token: string
  user: {
    id: number
    type: number
    nick_name: string
    avatar_url: string
    /** 1 male, 2 female. */
    gender: number
    sun: number
    moon: number
    asc: number
    coin_num: number
    tel: string
    email: string
    wx_open_id: string
    tt_open_id: string
    invite_code: string
  }
  share_data: { left_num: number; coin_num: number }
  sign_in_data: { is_signed: boolean; coin_num: number }
  /** Seconds since 1970. */
  member_ad: { is_member: boolean; valid_time_ts: number }
  /** By product number. */
  user_data_product_nums: Record<string, number>
  report_voucher_num: number
  dice_voucher_num: number
}

export interface AccountApi {
  '/User/Info': { body: object; data: LoginInfo }
}

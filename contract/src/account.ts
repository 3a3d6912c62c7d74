/** The login record: present means logged in. The server sends it whole, the app keeps it whole. */
export interface LoginInfo {
  token: string
  user: {
    id: number
    /** 11-25 and above 90 see the shared libraries, 21-25 and above 90 fill them, 80 and above is staff. */
    type: number
    nick_name: string
    avatar_url: string
    /** 1 male, 2 female. */
    gender: number
    /** Signs count from 1, Aries. */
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
  /** Shares that still earn coins today, and how many each of them earns. */
  share_data: { left_num: number; coin_num: number }
  sign_in_data: { is_signed: boolean; coin_num: number }
  /** Seconds since 1970. */
  member_ad: { is_member: boolean; valid_time_ts: number }
  /** Vouchers not yet used, by product number. */
  user_data_product_nums: Record<string, number>
  report_voucher_num: number
  dice_voucher_num: number
}

export interface AccountApi {
  /** Answers 101 when the login is gone. */
  '/User/Info': { body: object; data: LoginInfo }
  /** The reward of a sign-in (2) or of a share (6). */
  '/User/CoinDaily': { body: { coin_type: 2 | 6 }; data: LoginInfo }
  '/User/GetCaptcha': {
    body: object
    data: {
      id: number
      /** An image's source, whole. */
      b64s: string
    }
  }
}

/** The login record: present means logged in. The server sends it whole, the app keeps it whole. */
export interface LoginInfo {
  token: string
  user: {
    id: number
    /** What the user may do; `hasRight` knows. */
    type: number
    nick_name: string
    avatar_url: string
    /** 1 male, 2 female. */
    gender: number
    /** Signs count from 1, Aries; 0 until the user has told. */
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

/** The answer to a picture. It pays for one code. */
interface SolvedCaptcha extends FromPhone {
  captcha_id: number
  captcha_answer: string
}

/** Sent where somebody proves who they are. */
interface FromPhone {
  /** Random, and kept on the phone: a code answers only the one that asked for it. Older apps send none. */
  phone_id?: string
}

/** Sent with a login that makes the account when it is the first. */
interface Newcomer extends FromPhone {
  /** Of the friend who told of the app; may be empty. */
  invite_code: string
  /** The type of the app that asks. */
  app: number | ''
}

/** What earns coins every day. */
export const dailyRewards = { signIn: 2, share: 6 } as const

export interface LoginHelp {
  list: { title: string; list: { sub_title: string; content: string }[] }[]
}

export interface AccountApi {
  /** Refuses with `loginGone` when the login is gone. */
  '/User/Info': { body: object; data: LoginInfo }
  /** Ends the login that it comes with. The phone goes on counting as one of the user's. */
  '/User/Logout': { body: FromPhone; data: null }
  '/User/CoinDaily': { body: { coin_type: (typeof dailyRewards)[keyof typeof dailyRewards] }; data: LoginInfo }
  /** Counts the coins anew; the message tells the outcome. */
  '/User/CoinReset': { body: object; data: null }
  '/User/GetCaptcha': {
    body: object
    data: {
      id: number
      /** An image's source, whole. */
      b64s: string
    }
  }

  '/User/SendVerifyCode': { body: { tel: string } & SolvedCaptcha; data: null }
  '/User/SendLoginEmailCode': { body: { email: string } & SolvedCaptcha; data: null }
  '/User/Login': { body: { tel: string; code: string } & Newcomer; data: LoginInfo }
  '/User/LoginByEmailCode': { body: { email: string; code: string } & Newcomer; data: LoginInfo }
  /** The account is its number or its e-mail address. */
  '/User/LoginByPassword': { body: { account: string; password: string } & FromPhone; data: LoginInfo }
  /** With what the phone company's service gave. */
  '/User/LoginUniVerify': { body: { access_token: string; openid: string } & Newcomer; data: LoginInfo }
  /** With what WeChat (1) or Douyin (2) gave. */
  '/User/LoginAppCode4Mini': {
    body: { code: string; mini_app_id: string; mini_app_type: 1 | 2 } & FromPhone
    data: LoginInfo
  }

  '/User/SendBandCode': { body: { tel: string } & SolvedCaptcha; data: null }
  '/User/SendBandEmailCode': { body: { email: string } & SolvedCaptcha; data: null }
  '/User/BandByCode': { body: { tel: string; code: string; app: number | '' } & FromPhone; data: null }
  '/User/BandByEmailCode': { body: { email: string; code: string; app: number | '' } & FromPhone; data: null }
  '/User/SetPassword': { body: { password: string } & FromPhone; data: null }

  '/User/UpdateInfo': {
    body: Pick<LoginInfo['user'], 'avatar_url' | 'nick_name' | 'sun' | 'moon' | 'asc' | 'gender'>
    data: null
  }
  /** Addresses of pictures. */
  '/User/GetAvatarDefaults': { body: object; data: string[] }
  /** What helps those who cannot log in. */
  '/User/About': { body: object; data: LoginHelp }
  /** Ends the account with all that it holds. */
  '/User/UnRegister': { body: object; data: null }
}

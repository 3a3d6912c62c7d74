import type { Press } from '../core/press'

/** Where goods are sent. It lives on the server only. */
export interface PostAddress {
  /** A new one has none. */
  id?: number
  receiver_name: string
  tel: string
  province: string
  city: string
  district: string
  detail: string
  postal_code: string
  /** 1: the one that new orders begin with. A user has one at most. */
  is_default: 0 | 1
}

export interface PostAddressApi {
  '/PostAddress/List': { body: { page: number; num: number }; data: { list: PostAddress[]; total: number } }
  /** Null without one. */
  '/PostAddress/Default': { body: object; data: PostAddress | null }
  '/PostAddress/Info': { body: { id: number }; data: PostAddress }
  '/PostAddress/Add': { body: Partial<Press> & PostAddress; data: null }
  '/PostAddress/Edit': { body: PostAddress & { id: number }; data: null }
  '/PostAddress/Del': { body: { id: number }; data: null }
}

export interface GoodsLine {
  sku_id: number
  sku_name: string
  sku_cover: string
  /** In cents, as all prices and amounts of orders. */
  price: number
  num: number
  amount: number
}

export interface GoodsOrder {
  list: GoodsLine[]
  fee_freight: number
  address_info: PostAddress
}

export interface ActivityOrder {
  activity_id: number
  title: string
  cover: string
  price: number
  amount: number
  /** One of the two is told. */
  contact_tel: string
  contact_wx: string
}

export const orderTypes = {
  coins: 3,
  goods: 4,
  /** Still listed, but no longer sold. */
  past: 5,
  vouchers: 6,
  /** A place in one. */
  activity: 7
} as const
export type OrderType = (typeof orderTypes)[keyof typeof orderTypes]

/** Those that this server gives. The others of the app's table belong to servers of other shops. */
export const orderStatuses = {
  unpaid: 1,
  paid: 3,
  /** Nobody paid within half an hour. */
  overdue: 5,
  cancelled: 6,
  /** The money is on its way back. */
  returning: 7,
  returned: 8,
  completed: 11,
  /** To the buyer. */
  onItsWay: 14,
  refundAsked: 15
}
export type OrderStatus = number

/** `order_infos` tells goods or an activity by `type`; orders of coins and vouchers have none. */
export type OrderRecord = OrderHead &
  (
    | { type: typeof orderTypes.goods; order_infos: GoodsOrder }
    | { type: typeof orderTypes.activity; order_infos: ActivityOrder }
    | { type: Exclude<OrderType, typeof orderTypes.goods | typeof orderTypes.activity>; order_infos?: undefined }
  )

interface OrderHead {
  id: number
  order_no: string
  status: OrderStatus
  amount: number
  /** What was bought, for every type. */
  product_name: string
  /** "yyyy-MM-dd HH:mm:ss" in China. */
  create_time: string
  update_time: string
  /** A word on what became of it; may be empty. */
  info: string
  /** Of the customer service for this order; may be empty. */
  client_id: string
  /** Empty until it was sent. */
  freight_company_code: string
  freight_number: string
  /** The newest first. */
  freight_detail: { data: { time: string; status: string; context: string }[] }
}

/** Everybody's own orders only. */
export interface OrderApi {
  '/Order/GetList': {
    /** `status` 0 is all. */
    body: { status: OrderStatus; types: OrderType[]; page: number; num: number }
    data: { list: OrderRecord[]; total: number }
  }
  '/Order/GetInfo': { body: { id: number | string; order_no?: string }; data: OrderRecord }
  '/Order/GetInfoById': { body: { id: number }; data: OrderRecord }
  /** While it is unpaid. Money that comes later goes back. */
  '/Order/CancelOrder': { body: { id: number }; data: null }
  /** Takes it from the user's list. What is under way goes on. */
  '/Order/DelOrder': { body: { id: number }; data: null }
  /** Goods that were paid and are not just travelling. The status is 15 first and 8 once the payment service has given the money back. */
  '/Order/RefundApply': { body: { id: number }; data: null }
}

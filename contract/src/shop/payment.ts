import type { Press } from '../core/press'
import type { ActivityOrder, GoodsOrder, orderTypes, PostAddress } from './orders'

// How money is paid. The server makes a payment order, the phone's payment service (WeChat Pay, Alipay, the App Store)
// takes it and the money, and the service tells the server in a signed notice. Only that notice gives anybody anything:
// ask for the login record again some seconds after the phone has reported a payment.
//
// While `/Pay/Payable` says that nothing is payable, every path that begins a payment refuses. Pages say so before
// anybody fills in a form.

/** What is bought without a page of its own. */
export interface PayOrderInfo {
  order_type: typeof orderTypes.coins | typeof orderTypes.vouchers
  /** `productNo` of the product list. */
  product_id: string
  num: number
}

export interface PayRequest {
  env: 1
  app_type: 1
  app_id: string
  /** 1 WeChat Pay or Alipay, 2 the App Store. */
  pay_channel: 1 | 2
  code: string
  open_id: string
  /** Of a purchase in the App Store; empty for the others. */
  transaction_receipt: string
  transaction_identifier: string
  order_info: PayOrderInfo
}

/** What the phone hands to WeChat, as it comes. */
export interface WeixinPayment {
  appid: string
  noncestr: string
  package: string
  partnerid: string
  prepayid: string
  timestamp: string
  sign: string
}

/** What the phone hands to Alipay, as it comes. */
export type AlipayPayment = string

/** Of goods, whose `order_activity_info` is empty, or of a place in an activity, whose `order_infos` is. */
export interface NewOrder extends Press {
  order_type: typeof orderTypes.goods | typeof orderTypes.activity
  order_infos: GoodsOrder | Record<string, never>
  order_activity_info: ActivityOrder | Record<string, never>
}

/** An unpaid order. It goes to another address from now on when one is sent along. */
export interface OrderAgain {
  order_id: number
  address_info?: PostAddress
}

export interface PaymentApi {
  /** Whoever soon comes back for the same product gets the same order again, so nobody pays twice for one wish. */
  '/Pay/GetWeiXinPaymentAPP': { body: PayRequest; data: WeixinPayment }
  '/Pay/GetAliPaymentAPP': { body: PayRequest; data: AlipayPayment }
  /**
   * With the receipt of a purchase in the App Store. What was bought is given once for each transaction, by the product
   * in the receipt. The message is for the user.
   */
  '/Pay/ApplePay': { body: PayRequest; data: null }

  /** Refused when a price in it is no longer that of the shop, or when the goods are gone. */
  '/Pay/GetWeiXinPaymentAppForOrder': { body: NewOrder; data: { order_id: number; payment: WeixinPayment } }
  '/Pay/GetAliPaymentAppForOrder': { body: NewOrder; data: { order_id: number; payment: AlipayPayment } }
  '/Pay/GetWeiXinPaymentAPPAgain': { body: OrderAgain; data: { payment: WeixinPayment } }
  '/Pay/GetAliPaymentAPPAgain': { body: OrderAgain; data: AlipayPayment }
}

/** A purchase in the App Store, as its service on the phone reports it. */
export interface AppleTransaction {
  transactionIdentifier: string
  transactionReceipt: string
  payment: { productid: string }
  /** "1" paid, "2" failed. */
  transactionState: '1' | '2'
}

/** How an order was paid. Staff filter by these numbers. */
export const paymentChannels = { weixin: 1, apple: 2, alipay: 3 } as const

/** What a payment service tells the server about money that it took or gave back. */
export interface PaymentNotice {
  /** One of `paymentChannels`. */
  channel: number
  transaction_id: string
  order_no: string
  /** In cents. */
  amount: number
  state: 'paid' | 'refunded'
  sign: string
}

/**
 * The simulated cashier: WeChat Pay, Alipay and the App Store for tests and developers, open while `/Pay/Payable` says
 * `simulated`. A simulated phone's payment service shows what `/Cashier/Bill` tells, asks how it shall end, and reports
 * that to the page. A payment that fails or is cancelled stays on the phone: the server hears nothing, the order stays
 * unpaid.
 */
export interface CashierApi {
  '/Cashier/Bill': {
    body: { payment: WeixinPayment | AlipayPayment }
    /** In cents. */
    data: { name: string; order_no: string; amount: number }
  }
  /** Takes the money. The server hears of it after as many seconds, at most 600: 0 is usual, 20 is late. */
  '/Cashier/Pay': { body: { payment: WeixinPayment | AlipayPayment; late?: number }; data: null }
  /** Buys in the App Store. The phone keeps the transaction until the page has finished it. */
  '/Cashier/BuyFromApple': { body: { product_id: string }; data: AppleTransaction }
  /** Where payment services send their notices. Whoever cannot sign is refused. */
  '/Pay/Notice': { body: PaymentNotice; data: null }
}

import type { AlipayPayment, AppleTransaction, WeixinPayment } from '@korvani/contract'

/**
 * What takes money on a phone. Each tells the user itself why nothing was paid, and the page only that it was not. The
 * server hears of the money from the service, a moment later or much later.
 */
export interface PaymentServices {
  weixin: (payment: WeixinPayment) => Promise<boolean>
  alipay: (payment: AlipayPayment) => Promise<boolean>
  appStore: {
    buy: (productId: string) => Promise<AppleTransaction | undefined>
    /** What was bought on this phone and is not finished. */
    restore: () => Promise<AppleTransaction[]>
    /** The user has got what was bought. */
    finish: (transaction: AppleTransaction) => Promise<unknown>
  }
}

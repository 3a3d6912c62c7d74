import type { AlipayPayment, WeixinPayment } from '@korvani/contract'
import { request } from '@/core/requests/request'
import { getUserInfo } from '@/core/session/account'
import type { PaymentServices } from '@/platform/payment'
import { awaitMoney, handOver } from '../payment/pay'
import { isPaid } from './statuses'

/** Resolves when the order has its money, or when the user has not paid or need not wait any longer. */
export async function payOrder(services: PaymentServices, id: number, payment: WeixinPayment | AlipayPayment) {
  if (!(await handOver(services, payment))) return
  await awaitMoney(async () => {
    const order = await quietOrder(id)
    return Boolean(order && isPaid(order.status))
  })
  // It may have been an order of coins or vouchers.
  await getUserInfo()
}

/** Nobody has asked to see it, so nobody hears when it does not come. */
export async function quietOrder(id: number) {
  const { code, data } = await request.post('/Order/GetInfoById', { id }, { background: true, showToast: false })
  return code === 0 ? data : undefined
}

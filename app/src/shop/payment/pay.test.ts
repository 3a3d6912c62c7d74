import { expect, test } from 'vitest'
import type { LoginInfo } from '@korvani/contract'
import type { PaymentServices } from '@/platform/payment'
import { useLogin } from '@/store/server'
import { startWith } from '@/store/startWith'
import { handOver } from './pay'

test('whoever logs in while another user is paying does not wait for that money', async () => {
  await startWith()
  const login = useLogin()
  const becomes = (id: number) => (login.loginInfo = { user: { id } } as LoginInfo)
  const payUntil = (next: number) =>
    handOver({ alipay: () => Promise.resolve(Boolean(becomes(next))) } as unknown as PaymentServices, 'bill')
  becomes(1)
  expect([await payUntil(1), await payUntil(2)]).toEqual([true, false])
})

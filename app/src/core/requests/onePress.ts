import type { Press } from '@korvani/contract'
import { newId } from '@/platform/random'
import { getUserInfo } from '../session/account'

/**
 * For a button that moves money, coins or vouchers, or sends what somebody wrote. Each press gets an id by which the
 * server does it once; tapped again because no answer came, the same contents go out under the same id.
 *
 *     const press = onePress()
 *     const { code } = await press({ coins: 600 }, (body) => request.post('/Some/Purchase', body))
 */
export function onePress() {
  let open: { contents: string; id: string } | undefined
  return async <Sent extends object, Reply extends { code: number }>(
    sent: Sent,
    send: (body: Sent & Press) => Promise<Reply>
  ) => {
    const contents = JSON.stringify(sent)
    if (open?.contents !== contents) open = { contents, id: newId() }
    const reply = await send({ ...sent, press_id: open.id })
    if (reply.code === 0) open = undefined
    // Whoever is refused may have spent the coins on another phone.
    else void getUserInfo()
    return reply
  }
}

import { shallowRef } from 'vue'
import type { Press } from '@korvani/contract'
import { newId } from '@/platform/random'
import { getUserInfo } from '../session/account'
import { useDraft } from '../session/useDraft'

/**
 * For a button that moves money, coins or vouchers, or sends what somebody wrote. Each press gets an id by which the
 * server does it once; tapped again because no answer came, the same contents go out under the same id. With a name that
 * also holds after the app was loaded anew: for what somebody wrote and finds there again.
 *
 *     const press = onePress()
 *     const { code } = await press({ coins: 600 }, (body) => request.post('/Some/Purchase', body))
 */
export function onePress(name?: string) {
  const open = name ? useDraft<Open>(`press ${name}`) : shallowRef<Open>()
  return async <Sent extends object, Reply extends { code: number }>(
    sent: Sent,
    send: (body: Sent & Press) => Promise<Reply>
  ) => {
    const contents = JSON.stringify(sent)
    const press = open.value?.contents === contents ? open.value : { contents, id: newId() }
    open.value = press
    const reply = await send({ ...sent, press_id: press.id })
    if (reply.code === 0) open.value = undefined
    // Whoever is refused may have spent the coins on another phone.
    else void getUserInfo()
    return reply
  }
}

interface Open {
  contents: string
  id: string
}

import { shallowRef } from 'vue'
import type { Deck } from '@korvani/contract'
import { latest } from '@/core/requests/latest'
import { request } from '@/core/requests/request'
import type { CardKit } from '../kits'

/** The deck whose pictures are shown: the one that everybody has until another was asked for and has come. */
export function useDeck(kit: CardKit) {
  const deck = shallowRef<Deck>(kit.deck)
  /** Answers whether the user may use it. */
  const load = latest(async (isNewest, id: number) => {
    const { code, data } = await request.post(kit.paths.deck, { id })
    if (code === 0 && isNewest()) deck.value = data
    return code === 0
  })
  return { deck, load }
}

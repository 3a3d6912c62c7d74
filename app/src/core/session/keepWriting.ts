import { watch } from 'vue'
import { keepOnPage, usePage } from '@/platform/pages'

/**
 * Puts aside what is being typed on a page, with whose it is (`useOwner`). It begins at once, so that what another user
 * had put aside there goes.
 *
 *   keepWriting(() => ({ wish: { content: content.value, owner: owner.value } }))
 */
export function keepWriting(records: () => object) {
  const page = usePage()
  // Browsers take a hundred of these in half a minute, and typing is faster.
  let pause: ReturnType<typeof setTimeout> | undefined
  watch(
    records,
    (now) => {
      clearTimeout(pause)
      pause = setTimeout(() => keepOnPage(page, now), 300)
    },
    { deep: true, immediate: true }
  )
}

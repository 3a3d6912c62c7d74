import type { Directive } from 'vue'

/** Where the keyboard was before each open sheet, the last place first. */
const places = new WeakMap<Element, HTMLElement[]>()

/** For the frame of a sheet: the keyboard stays in it while it is open, and then returns to where it was. */
export function holdsFocus(isOpen: () => boolean): Directive<HTMLElement> {
  let hold: (event: FocusEvent) => void
  return {
    beforeMount(frame) {
      const left = document.activeElement
      // A sheet that opens the next one is gone when that one closes.
      const before = places.get(left?.closest('[role=dialog]') ?? frame) ?? []
      places.set(frame, left instanceof HTMLElement ? [left, ...before] : before)
    },
    mounted(frame) {
      const focus = () => frame.focus({ preventScroll: true })
      if (!frame.contains(document.activeElement)) focus()
      hold = ({ target }) => {
        if (isOpen() && !(target as Element).closest('[role=dialog]')) focus()
      }
      document.addEventListener('focusin', hold)
    },
    beforeUnmount(frame) {
      document.removeEventListener('focusin', hold)
      if (!frame.contains(document.activeElement)) return
      places
        .get(frame)
        ?.find(({ isConnected }) => isConnected)
        ?.focus({ preventScroll: true })
    }
  }
}

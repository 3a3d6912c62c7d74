import type { Directive } from 'vue'

/** For the frame of a sheet: the keyboard stays in it while it is open, and then returns to where it was. */
export function holdsFocus(isOpen: () => boolean): Directive<HTMLElement> {
  let left: Element | null = null
  let hold: (event: FocusEvent) => void
  return {
    beforeMount() {
      left = document.activeElement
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
      if (left instanceof HTMLElement && frame.contains(document.activeElement)) left.focus({ preventScroll: true })
    }
  }
}

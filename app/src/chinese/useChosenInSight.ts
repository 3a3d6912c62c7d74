import { onMounted, watch, type Ref, type WatchSource } from 'vue'

/**
 * Rows that scroll, marked with `data-scrolls`, bring what stands chosen in them into their middle, whoever chose it, or else the present. A row
 * moves only when something else is chosen there that is not in sight: never for an answer that comes while somebody aims
 * at a cell, nor under a finger that taps the same one again.
 */
export function useChosenInSight(root: Readonly<Ref<HTMLElement | null>>, changes: WatchSource[]) {
  const shown = new WeakMap<HTMLElement, HTMLElement | null>()
  function show() {
    for (const row of root.value?.querySelectorAll<HTMLElement>('[data-scrolls]') ?? []) {
      const chosen =
        row.querySelector<HTMLElement>('[aria-pressed=true]') ?? row.querySelector<HTMLElement>('[aria-current]')
      if (chosen && chosen !== shown.get(row) && !isInSight(chosen, row)) {
        row.scrollTo?.({ left: chosen.offsetLeft - (row.clientWidth - chosen.offsetWidth) / 2 })
      }
      shown.set(row, chosen)
    }
  }
  onMounted(show)
  watch(changes, show, { flush: 'post' })
}

/** Rows fade at their ends. */
function isInSight({ offsetLeft, offsetWidth }: HTMLElement, { scrollLeft, clientWidth }: HTMLElement) {
  const left = offsetLeft - scrollLeft
  return left >= 0 && left + 1.3 * offsetWidth <= clientWidth
}

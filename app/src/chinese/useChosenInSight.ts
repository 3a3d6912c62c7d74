import { onMounted, watch, type Ref, type WatchSource } from 'vue'

/** Rows that scroll, marked with `data-scrolls`, bring what stands chosen in them into their middle, whoever chose it. */
export function useChosenInSight(root: Readonly<Ref<HTMLElement | null>>, changes: WatchSource[]) {
  function show() {
    for (const row of root.value?.querySelectorAll<HTMLElement>('[data-scrolls]') ?? []) {
      const chosen = row.querySelector<HTMLElement>('[aria-pressed=true]')
      if (chosen) row.scrollTo?.({ left: chosen.offsetLeft - (row.clientWidth - chosen.offsetWidth) / 2 })
    }
  }
  onMounted(show)
  watch(changes, show, { flush: 'post' })
}

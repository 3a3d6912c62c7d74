import { computed, ref } from 'vue'
import { onPageScroll, usePage } from '@/platform/pages'

/**
 * Where the user looks on a page whose chart is asked for anew: it stays as long as it needs to be there still when the next
 * one has come, so that two people can be compared.
 */
export function useScrollPlace() {
  const page = usePage()
  const end = ref(0)
  let top = 0
  onPageScroll((now) => {
    top = now
    // Nobody scrolls back into the void that a shorter chart has left.
    end.value = Math.min(end.value, top + window.innerHeight)
  })
  return {
    /** Of the page. Browsers would hold on to what stands below the chart, which sinks when the next one comes. */
    style: computed(() => (end.value ? { minHeight: `${end.value}px`, overflowAnchor: 'none' as const } : undefined)),
    /** Keeps the page as long as it is, also while another one lies on it. */
    hold: () => (end.value = top && top + window.innerHeight),
    leave() {
      end.value = 0
      page.scroller?.scrollTo({ top: 0, behavior: 'instant' })
    }
  }
}

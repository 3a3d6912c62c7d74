import { computed, ref } from 'vue'
import { useOwner } from '@/core/session/useOwner'

/**
 * What is being written about a birth; undefined while nothing is. It waits for its birth as long as others are looked at,
 * so that it never stands under another name.
 */
export function useNoteDraft(birthId: () => number) {
  const drafts = ref(new Map<number, string>())
  useOwner(undefined, () => drafts.value.clear())
  return computed({
    get: () => drafts.value.get(birthId()),
    set: (text) => {
      if (text === undefined) drafts.value.delete(birthId())
      else drafts.value.set(birthId(), text)
    }
  })
}

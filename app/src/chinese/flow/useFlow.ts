import { shallowRef } from 'vue'
import { s2t } from '@/core/s2t'
import { toast } from '@/platform/feedback'
import { tapped, tappedChildhood, type Flow, type FlowEntry, type FlowRow } from './flowRules'

export type FlowChoice<Entry extends FlowEntry = FlowEntry> = ReturnType<typeof useFlow<Entry>>

/**
 * The periods that a tab overlays its chart with, for `FlowTable` to show and change:
 *
 *   const flow = useFlow<ZwdsLiuInput>({ toggles: true })
 *   body: { liu_type: flow.now.value.level, year: flow.now.value.chosen[2] ?? null }
 *
 * Entries carry what the request needs, so that no request depends on the answer to the one before.
 */
export function useFlow<Entry extends FlowEntry>({ toggles = false } = {}) {
  const now = shallowRef<Flow<Entry>>({ level: 0, chosen: {} })
  return {
    now,
    tap(row: FlowRow, entry: Entry) {
      const next = tapped(now.value, row, entry)
      if (typeof next === 'string') toast(s2t(next))
      else now.value = next
    },
    tapChildhood: () => (now.value = tappedChildhood(now.value, toggles)),
    reset: () => (now.value = { level: 0, chosen: {} })
  }
}

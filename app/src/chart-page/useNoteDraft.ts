import { computed, reactive, ref } from 'vue'
import { useOwner } from '@/core/session/useOwner'
import type { BirthInfo } from '@/store/birthInfos'
import { saveNote, type NoteField } from './saveNote'

interface Draft {
  /** What stood in the record when writing began. */
  seen: string
  text: string
}

/**
 * What is being written about a birth: its `text` is undefined while nothing is. It waits for its birth as long as others
 * are looked at, so that it never stands under another name.
 */
export function useNoteDraft(birth: () => BirthInfo, field: NoteField) {
  const drafts = ref(new Map<number, Draft>())
  useOwner(undefined, () => drafts.value.clear())
  const typed = () => {
    const draft = drafts.value.get(birth().id)
    return draft?.text === draft?.seen ? undefined : draft
  }
  return reactive({
    /** As long as nothing is typed, what another phone saves meanwhile shows. */
    text: computed({
      get: () => typed()?.text ?? (drafts.value.has(birth().id) ? birth()[field] : undefined),
      set: (text) => {
        if (text === undefined) drafts.value.delete(birth().id)
        else drafts.value.set(birth().id, { seen: typed()?.seen ?? birth()[field], text })
      }
    }),
    save() {
      const { id } = birth()
      const draft = typed()
      const close = () => drafts.value.delete(id)
      if (draft) saveNote({ birth: birth(), field, ...draft }, close)
      else close()
    }
  })
}

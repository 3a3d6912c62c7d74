import { computed, reactive, ref } from 'vue'
import { useDraft } from '@/core/session/useDraft'
import type { BirthInfo } from '@/store/birthInfos'
import { saveNote, type NoteField } from './saveNote'

interface Draft {
  /** What stood in the record when writing began. */
  seen: string
  text: string
}

/**
 * What is being written about a birth: its `text` is undefined while nothing is. It waits for its birth and its writer,
 * whatever else they look at, and never stands under another name.
 */
export function useNoteDraft(birth: () => BirthInfo, field: NoteField) {
  const subjectOf = (id: number) => `${field} ${id}`
  const draft = useDraft<Draft>(() => subjectOf(birth().id))
  /** Births whose note was opened. As long as nothing is typed, what another phone saves meanwhile shows. */
  const opened = ref(new Set<number>())

  function close(id: number) {
    opened.value.delete(id)
    useDraft(subjectOf(id)).value = undefined
  }
  return reactive({
    text: computed({
      get: () => draft.value?.text ?? (opened.value.has(birth().id) ? birth()[field] : undefined),
      set(text) {
        if (text === undefined) return close(birth().id)
        opened.value.add(birth().id)
        const seen = draft.value?.seen ?? birth()[field]
        draft.value = text === seen ? undefined : { seen, text }
      }
    }),
    save() {
      const { id } = birth()
      if (draft.value) saveNote({ birth: birth(), field, ...draft.value }, () => close(id))
      else close(id)
    }
  })
}

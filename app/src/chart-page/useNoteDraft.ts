import { computed, reactive, ref } from 'vue'
import { useDraft } from '@/core/session/useDraft'
import { hearBirths } from '@/core/sync/births'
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

  let isSaving = false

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
    save
  })

  async function save() {
    const { id } = birth()
    if (!draft.value) return close(id)
    if (isSaving) return
    isSaving = true
    await hearBirths().finally(() => (isSaving = false))
    // It waits for whoever looks at another birth by now.
    if (birth().id === id && draft.value) saveNote({ birth: birth(), field, ...draft.value }, () => close(id))
  }
}

import { computed, toValue, watch, type MaybeRefOrGetter } from 'vue'
import { always, fieldStore, stored } from '@/store/fields'
import { useLogin } from '@/store/server'

const useDrafts = fieldStore('drafts', {
  drafts: always('setDrafts', stored<Record<string, unknown>>({})),
  /** The user who writes here, 0 for nobody. A login that ends by itself takes nothing away from under their fingers. */
  draftWriter: always('setDraftWriter', stored(0))
})

const keyOf = (user: number, subject: string) => `${user || ''}:${subject}`

/**
 * What somebody writes. It waits on this device for its writer, whatever becomes of the page, until it is saved or given up:
 * set it to undefined then. Its subject says what it is about, and whom, so that it never stands under another name.
 *
 *   const note = useDraft<string>(() => `remark ${birth().id}`)
 */
export function useDraft<Value>(subject: MaybeRefOrGetter<string>) {
  const store = useDrafts()
  const key = computed(() => keyOf(store.draftWriter, toValue(subject)))
  return computed({
    get: () => store.drafts[key.value] as Value | undefined,
    set(value) {
      const drafts = { ...store.drafts, [key.value]: value }
      if (value === undefined) delete drafts[key.value]
      store.setDrafts(drafts)
    }
  })
}

/** Whether something about this record waits to be finished. */
export const isWrittenAbout = (id: number) => Object.keys(useDrafts().drafts).some((key) => key.endsWith(` ${id}`))

/** Changes when what is written on a page is no longer for whoever sees it. */
export const draftWriter = () => useDrafts().draftWriter

/** For a single text: empty where nothing is written. */
export function useTextDraft(subject: MaybeRefOrGetter<string>) {
  const draft = useDraft<string>(subject)
  return computed({ get: () => draft.value ?? '', set: (text) => (draft.value = text || undefined) })
}

/** What was written without a login belongs to whoever logs in next, and to nobody after them. */
export function handDraftsOver() {
  const store = useDrafts()
  const nobodys = keyOf(0, '')
  watch(
    () => useLogin().loginInfo?.user.id,
    (user) => {
      if (user === undefined) return
      store.setDraftWriter(user)
      const drafts = Object.entries(store.drafts)
      if (!drafts.some(([key]) => key.startsWith(nobodys))) return
      const own = drafts.filter(([key]) => !key.startsWith(nobodys))
      const taken = drafts
        .filter(([key]) => key.startsWith(nobodys))
        .map(([key, draft]) => [keyOf(user, key.slice(nobodys.length)), draft])
      store.setDrafts(Object.fromEntries([...own, ...taken]))
    },
    { immediate: true, flush: 'sync' }
  )
}

/** Whoever logs out takes along what they were writing, in every window, until they are back. */
export const leaveDrafts = () => useDrafts().setDraftWriter(0)

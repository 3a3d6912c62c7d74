import { watch } from 'vue'
import type { Body, DivinationKind, Path } from '@korvani/contract'
import { request } from '@/core/requests/request'
import { useLoaded } from '@/core/requests/useLoaded'
import { usePage } from '@/platform/pages'
import { isRecord } from '@/platform/reconciled'
import { useSaving } from './useSaving'
import { useUnsavedCast } from './useUnsavedCast'

type SavePath = Extract<Path, `/ChineseDivination/Save${string}`>

/**
 * What was cast, or found in the history, and what the server says to it. Each of the six Chinese methods begins with this
 * and lies in a `ReadingPage`:
 *
 *   const reading = useReading(divinationKinds.liuyao, ['/ChineseDivination/GetLiuyao', '/ChineseDivination/SaveLiuyao'], defaults)
 *   <ReadingPage :of="reading"><template #board="{ data }">…</template></ReadingPage>
 */
export function useReading<P extends Path>(
  kind: DivinationKind,
  [askPath, savePath]: readonly [P, SavePath],
  /** For what the page was not handed. */
  defaults: Body<P>
) {
  const handed = usePage().handed['obj']
  const params: Body<P> = { ...defaults, ...(isRecord(handed) && handed) }
  const saving = useSaving(kind, async (record) => {
    const kept = await request.post(savePath, { ...params, ...record } as Body<SavePath>)
    // Now that the question is known, the answer turns to it.
    if (kept.code === 0) void reply.load()
    return kept
  })
  const unsaved = useUnsavedCast(kind)
  if (saving.showsHistory) {
    // It cannot be cast again.
    watch(
      [saving.id, saving.question],
      ([id, question]) => (unsaved.value = id ? undefined : { ...params, question }),
      { immediate: true }
    )
  }
  const reply = useLoaded(askPath, () => ({ ...params, question: saving.question.value }))
  watch(saving.owner, () => reply.load())
  return { params, reply, saving }
}

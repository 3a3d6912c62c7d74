import { computed, shallowRef, watch, watchSyncEffect } from 'vue'
import type { Body, Data, Path } from '@korvani/contract'
import { toast } from '@/platform/feedback'
import { s2t } from '../words/s2t'
import { takeEarly } from './early'
import { latest } from './latest'
import { isServerReached } from './reach'
import { request } from './request'

interface Wish<P extends Path, Look> {
  body: Body<P>
  /** What the answer is to be drawn with. It stays with it until there is a new one. */
  look: Look
  /** Names whom it is about: an answer about somebody else goes at once. */
  whose?: string
}

/**
 * The server's answer to what the user sees and has set at the moment. It is asked for anew as soon as `wish` gives
 * another request, once for all that changed together, and stays until the new one is there.
 *
 *   const { shown, busy, problem, load } = useReply('/Bazi/GetBazi', () => ({ body: { … }, look: { … } }))
 *
 * Nothing is asked before `load` is first called or the wish changes.
 */
export function useReply<P extends Path, Look = undefined>(
  path: P | (() => P),
  wish: () => Wish<P, Look>,
  {
    query,
    textOf = JSON.stringify,
    isShown = () => true,
    keeps = 1
  }: {
    /** Parameters of the address. */
    query?: Record<string, string>
    /** Tells requests apart by what the answer depends on. */
    textOf?: (body: Body<P>) => string
    /** What nobody looks at asks for nothing. */
    isShown?: () => boolean
    /** So many answers are at hand for whoever goes back to what they had. */
    keeps?: number
  } = {}
) {
  const wanted = computed<Wish<P, Look> & { path: P }>((before) =>
    isShown() || !before ? { ...wish(), path: typeof path === 'function' ? path() : path } : before
  )
  const wantedText = computed(() => wanted.value.path + textOf(wanted.value.body))

  /** By their requests, the newest last. */
  const answers = shallowRef<ReadonlyMap<string, Data<P>>>(new Map())
  const isCurrent = computed(() => answers.value.has(wantedText.value))
  /** Why what is wanted did not come: in the server's words, or without any when it was not reached. */
  const problem = shallowRef<{ words?: string; code?: number }>()

  const ask = latest(async (isNewest, anew: boolean) => {
    const asked = wantedText.value
    problem.value = undefined
    if (isCurrent.value && !anew) return
    try {
      const { path, body } = wanted.value
      const early = takeEarly<P>(asked)
      const { code, msg, data } =
        (early && (await early)) ?? (await request.post(path, body, { query, showToast: false }))
      if (!isNewest()) return
      if (code === 0) answers.value = new Map([...answers.value, [asked, data] as const].slice(-keeps))
      else if (isCurrent.value) toast(s2t(msg))
      else problem.value = { words: msg, code }
    } catch (error) {
      if (!isNewest()) return
      // An answer that could not be refreshed is still right.
      if (isCurrent.value) throw error
      problem.value = {}
    }
  })
  const load = () => ask(true)
  watch(wantedText, () => ask(false))
  watch(
    () => isShown() && isServerReached(),
    (isWorthATry) => {
      if (isWorthATry && problem.value) void load()
    }
  )

  /** The look follows at once in what needs no new answer. */
  const shown = computed<(Wish<P, Look> & { data: Data<P> }) | undefined>((before) => {
    if (isCurrent.value) return { ...wanted.value, data: answers.value.get(wantedText.value) as Data<P> }
    return before?.whose === wanted.value.whose ? before : undefined
  })
  // It has to have seen each answer, whoever looks.
  watchSyncEffect(() => void shown.value)
  return {
    shown,
    /** What is shown was asked for with other choices. */
    isStale: computed(() => Boolean(shown.value) && !isCurrent.value),
    busy: computed(() => !isCurrent.value && !problem.value),
    problem,
    load
  }
}

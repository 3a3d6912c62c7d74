import { toValue, type MaybeRefOrGetter } from 'vue'
import type { DivinationKind } from '@korvani/contract'
import { useDraft } from '@/core/session/useDraft'

/** What was cast last by a method and is not in the account, as its page was handed it. */
export const useUnsavedCast = (kind: MaybeRefOrGetter<DivinationKind>) =>
  useDraft<object>(() => `cast ${toValue(kind)}`)

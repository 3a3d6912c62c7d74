import { ref, watch } from 'vue'
import type { DivinationKind, ResponseEnvelope } from '@korvani/contract'
import { naviToNeedLogin } from '@/core/session/account'
import { useOwner } from '@/core/session/useOwner'
import { popModalInput } from '@/core/sheets'
import { s2t } from '@/core/words/s2t'
import { toast } from '@/platform/feedback'
import { keepOnPage, usePage } from '@/platform/pages'
import { useLogin } from '@/store/server'
import { historyPage } from '../kinds'

/**
 * Keeps the reading of a page in the account, under the question that its user types. What has been kept once is changed
 * from then on. `SaveBar` shows it.
 */
export function useSaving(
  kind: DivinationKind,
  /** `user_divination_id` is the record to be changed; 0 asks for a new one. */
  send: (body: { user_divination_id: number; question: string }) => Promise<ResponseEnvelope<number>>
) {
  const page = usePage()
  const login = useLogin()
  const handed = page.handed['obj'] as { question?: unknown } | undefined
  const kept = page.kept['saved'] as { id: number; question: string; owner?: number } | undefined

  const id = ref(kept?.id ?? (Number(page.query['userDivinationId']) || 0))
  const question = ref(kept?.question ?? textFrom(handed?.question))
  const busy = ref(false)

  /** To the next one who logs in here the reading is new. */
  const owner = useOwner(kept?.owner, () => {
    id.value = 0
    question.value = ''
  })
  watch(owner, keep, { immediate: true })

  function ask() {
    if (!login.loginInfo) return naviToNeedLogin({ tipType: 2 })
    popModalInput({
      title: '问题',
      inputViewType: 1,
      minLength: 3,
      maxLength: 50,
      content: question.value,
      placeholder: '请输入问题，至少3个字...',
      success({ detail }) {
        question.value = detail.value
        return save()
      }
    })
  }

  async function save() {
    if (busy.value) return
    busy.value = true
    keep()
    const asker = owner.value
    try {
      const { code, msg, data } = await send({ user_divination_id: id.value, question: question.value })
      if (code !== 0 || asker !== owner.value) return
      id.value = Number(data)
      keep()
      toast(s2t(msg))
    } finally {
      busy.value = false
    }
  }

  /** A question is typed once, even if the answer or the whole page is lost on the way. */
  function keep() {
    keepOnPage(page, { saved: { id: id.value, question: question.value, owner: owner.value } })
  }

  return {
    id,
    question,
    owner,
    busy,
    ask,
    /** The question has been cast anew: that is another reading. */
    startAnew() {
      id.value = 0
      keep()
    },
    /** One that was found in the history leads back there by itself. */
    showsHistory: Boolean(page.query['needSave']),
    openHistory: () => naviToNeedLogin({ path: historyPage(kind), tipType: 2 })
  }
}
export type Saving = ReturnType<typeof useSaving>

const textFrom = (value: unknown) => (typeof value === 'string' ? value : '')

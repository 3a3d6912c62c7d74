import { toValue, type MaybeRefOrGetter } from 'vue'
import { onShareRequest, usePage, type SharedPage } from '@/platform/pages'
import { hideModalConfirmShare } from './sheets'

/**
 * Lets the user share the page from the phone's own menu. A share to a chat earns its coins.
 *
 *   answerShare({ title: '星宿关系', timeline: {} })
 */
export function answerShare(card: MaybeRefOrGetter<SharedPage> = {}) {
  const page = usePage()
  onShareRequest((to) => {
    if (to === 'chat') {
      hideModalConfirmShare()
      // The phone takes its picture of the page now.
      page.scroller?.scrollTo({ top: 0, behavior: 'instant' })
      void import('./births/share').then(({ Share }) => Share())
    }
    return toValue(card)
  })
}

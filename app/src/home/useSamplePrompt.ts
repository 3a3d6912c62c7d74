import { watch, type Ref } from 'vue'
import type { HomeContent } from '@korvani/contract'
import { isAsking, popModalConfirm } from '@/core/sheets'
import { startWorker } from '@/platform/offline'
import { onPageShow, openPage, usePage } from '@/platform/pages'
import { painted } from '@/platform/painted'
import { useNetwork } from '@/store/app'
import { useBirthInfos } from '@/store/birthInfos'
import { isSample } from '@/store/birthRecord'
import { useShow } from '@/store/server'

/** Asks a newcomer, once while the app runs, to put a birth of their own in the place of the sample. */
export function useSamplePrompt(content: Ref<HomeContent | undefined>) {
  const page = usePage()
  const births = useBirthInfos()
  const network = useNetwork()
  const show = useShow()
  let isAsked = false

  function ask() {
    // Whatever the user is being asked already goes first.
    const isFree = page.visible && !isAsking()
    if (isAsked || !content.value || !isFree || !isSample(births.chartBirth)) return
    if (!network.networkStatus || !show.showInfo.showIndexAstro) return
    isAsked = true
    popModalConfirm({
      title: '提示',
      nodes: '目前展示的是<b style="color: #f56298">系统示例</b>，是否修改为自己的生日？',
      cancelText: '暂不修改',
      confirmText: '去修改',
      success: () => openPage('/pagesA/birth-editor/birth-editor', { birthInfo: births.chartBirth })
    })
  }
  // The question comes in a file of its own, which gets lost more easily before the worker runs.
  watch(content, () => painted().then(startWorker).then(ask))
  onPageShow(ask)
}

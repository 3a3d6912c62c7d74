import type { Data } from '@korvani/contract'
import { usePay, useShareWxMini, useShow, type ShowInfo } from '@/store/server'
import { request } from '../requests/request'

/**
 * What the server tells about itself. The app starts with defaults of its own and asks for whatever is still
 * missing; nobody waits for these answers and nobody is told when they don't come.
 */
export async function refreshServerState() {
  // What the first page shows comes first.
  await getShowInfoGlobal()
  void getPayability()
  void getShareWxMini()
}

/** Asks which features are open now: what the server opens and closes meanwhile shows without a restart. */
export const renewShowInfo = ask(async () => {
  const { code, data } = await request.post('/Index/ShowIndexEtcd', {}, { background: true })
  if (code === 0 && data) useShow().updateShowInfo(showInfoOf(data))
})

/** Asks for it until the server has said so once. */
export const getShowInfoGlobal = () => (useShow().showInfo.updated ? undefined : renewShowInfo())

/** Asks what can be paid for and how, until the server has said so once. */
export const getPayability = ask(async () => {
  const pay = usePay()
  if (!pay.payability.is_local) return
  const { code, data } = await request.post('/Pay/Payable', {}, { background: true })
  if (code === 0 && data) pay.updatePayability({ ...data, is_local: false })
})

const getShareWxMini = ask(async () => {
  const { code, data } = await request.get('/GetShareWxMini/GetShareWxMini', {}, { background: true })
  if (code === 0) useShareWxMini().setShareWxMini(data)
})

/** One request of a kind at a time; a failed one leaves things as they are. */
function ask(question: () => Promise<void>) {
  let asking: Promise<void> | undefined
  return () =>
    (asking ??= question()
      .catch((error: unknown) => {
        console.warn('the server did not tell its state', error)
      })
      .finally(() => {
        asking = undefined
      }))
}

/** What the server leaves out is closed. */
const showInfoOf = (told: Data<'/Index/ShowIndexEtcd'>): ShowInfo => ({
  updated: true,
  showIndexAstro: told.show_astro,
  showIndexReport: told.show_report,
  showIndexLuck: told.show_luck,
  showBanner: told.show_banner,
  showCms: told.show_cms,
  showCourse: told.show_course,
  showCoChart: told.show_co_chart,
  showMoreChart: told.show_more_chart,
  showTarot: told.show_tarot,
  showDice: told.show_dice,
  showActivity: told.show_activity,
  showUpdate: told.show_update,
  showUniVerify: told.show_uni_verify,
  showPraise: told.show_praise,
  showAi: told.show_ai,
  showOrder: told.show_order,
  tips: told.tips ?? [],
  indexUtils: told.index_utils ?? {}
})

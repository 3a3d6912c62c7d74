import { toast } from '@/platform/feedback'
import { topPage } from '@/platform/pages'
import { findService } from '@/platform/services'
import type { BirthInfo } from '@/store/birthInfos'
import { useLogin, useShareWxMini } from '@/store/server'
import { korvaniOss } from '../pictures'
import { request } from '../requests/request'
import { popModalConfirm, popModalConfirmShare } from '../sheets'
import { s2t } from '../words/s2t'
import { json2urlStr } from './pageRecord'

/** Where those who have no app read what they were sent. */
const webEdition: string = import.meta.env['VITE_WEB_EDITION'] ?? `${location.origin}/`
const ownMiniProgram: string = import.meta.env['VITE_WEIXIN_MINI'] ?? ''
const workLinkPrefix: string = import.meta.env['VITE_WEIXIN_WORK'] ?? 'https://work.weixin.qq.com/ca/'
const summary = '我正在使用KorvaniAPP，一起来试试吧'

interface ShareObject {
  title?: string
  summary?: string
  /** The page that the card opens, without a leading slash. */
  path?: string
  /** 5 a card of the mini program, 0 a link. */
  type?: 0 | 5
  /** The mini program's version, 0 the released one. */
  miniProgramType?: number
  imageUrl?: string
  href?: string
  success?: (report: unknown) => unknown
  fail?: (report: unknown) => unknown
}

/** Without a mini program every share is a link. */
export async function shareToWechat({ path = 'pages/index/index', ...share }: ShareObject) {
  const weixin = await findService('weixin')
  if (!weixin) return void popModalConfirm({ title: '提示', content: '分享前，请先安装微信APP。', showCancel: false })
  const id = useShareWxMini().shareWxMini
  const type = id ? (share.type ?? 5) : 0
  const picture = share.imageUrl ?? korvaniOss('share/natal.png')
  try {
    const report = await weixin.share({
      scene: 'WXSceneSession',
      type,
      title: share.title ?? '一起来试试吧!',
      summary: share.summary ?? summary,
      imageUrl: new URL(type === 0 ? '/icons/192.png' : picture, webEdition).href,
      href: share.href ?? `${webEdition}#/${path}`,
      miniProgram: { id, path, type: share.miniProgramType ?? 0, webUrl: webEdition }
    })
    share.success?.(report)
  } catch (report) {
    share.fail?.(report)
  }
}

/** Shares the page on top, or another, and asks whether the birth that it shows goes along. Its remark and keywords never do. */
export function shareWithPrivacyChoice({
  title = '点击查看星盘',
  chartBirth,
  path = topPage.value?.route ?? '',
  type = 0,
  options = {}
}: {
  title?: string
  chartBirth: BirthInfo
  path?: string
  type?: 0 | 5
  /** Further parameters of the page. They go along with the birth only. */
  options?: Record<string, string | number | undefined>
}) {
  const parameters = Object.entries(options).map(([key, value]) => `${key}=${encodeURIComponent(value ?? '')}`)
  const query = [...parameters, `chartBirth=${json2urlStr({ ...chartBirth, remark: '', keywords: '' })}`].join('&')
  const choices = [
    { title, path },
    { title: `${title}-${chartBirth.name}`, path: `${path}?${query}` }
  ]
  popModalConfirmShare({
    nodes: '为了保护您的个人隐私，请根据需要选择分享内容。',
    mutipleConfiem: true,
    confirmTexts: ['只分享页面', '带档案分享'],
    success: ({ index }) => shareToWechat({ ...choices[index], type, success: rewardShare })
  })
}

/** To be handed to a share as its `success`. */
export function rewardShare() {
  if (useLogin().loginInfo?.share_data.left_num) void Share()
}

/** Coins for a share, as long as the day has some left. */
export async function Share() {
  const login = useLogin()
  if (!login.loginInfo) return
  try {
    const { code, data, msg } = await request.post('/User/CoinDaily', { coin_type: 6 }, { showToast: false })
    if (code !== 0) toast(msg)
    // The user may have logged out meanwhile.
    else if (login.loginInfo?.token === data.token) login.updateLoginInfo(data)
  } catch (error) {
    console.warn('a share could not be rewarded', error)
    toast(s2t('请求失败'))
  }
}

export async function openWechatMiniProgram(path = 'pages/index/index', type = 0, id = ownMiniProgram) {
  const weixin = await findService('weixin')
  if (!weixin) {
    return void popModalConfirm({ title: '提示', content: '抱歉，使用该功能需要先安装微信APP', showCancel: false })
  }
  try {
    await weixin.launchMiniProgram({ id, path, type })
  } catch (failure) {
    toast(s2t('获取服务失败，不支持该操作。') + JSON.stringify(failure))
  }
}

/** The contact who looks after a course or an activity. */
export function openWechatWorkLink(id: string) {
  if (id) open(encodeURI(workLinkPrefix + id), '_blank', 'noopener')
  else toast(s2t('缺少配置'))
}

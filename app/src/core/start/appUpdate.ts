import { toast } from '@/platform/feedback'
import { isOutdated, reloadApp } from '@/platform/lifecycle'
import { popModalConfirm } from '../sheets'
import { s2t } from '../words/s2t'

/** Looks for a newer version of the app, and offers it. */
export async function checkUpdate() {
  if (!(await isOutdated())) return toast(s2t('无需更新'))
  popModalConfirm({ title: '发现新版本', content: '重新打开应用即可更新，现在就更新吗？', success: reloadApp })
}

import { toast } from '@/platform/feedback'
import { isOutdated } from '@/platform/lifecycle'
import { openPage } from '@/platform/pages'
import { s2t } from '../words/s2t'

/** Looks for a newer version of the app, and offers it. */
export async function checkUpdate() {
  const isNewer = await isOutdated().catch(() => false)
  if (isNewer) await openPage('/pages/upgrade/upgrade')
  else toast(s2t('无需更新'))
}

import { request } from '@/core/requests/request'
import { popModalConfirm } from '@/core/sheets'
import { s2t } from '@/core/words/s2t'
import { writeClipboard } from '@/platform/device'
import { toast } from '@/platform/feedback'
import { writeStored } from '@/platform/storage'
import type { BirthInfo } from '@/store/birthInfos'
import { birthToServer } from '@/store/birthRecord'

/** Offers a text that brings a copy of the record to whoever pastes it into the app. */
export function popGetCodeString(record: BirthInfo) {
  popModalConfirm({
    title: '提示',
    content: '获取该档案的星口令，以便复制分享给好友？',
    success: () => getCodeString(record)
  })
}

async function getCodeString(record: BirthInfo) {
  const { code, data } = await request.post('/Birth/GetCodeString', birthToServer(record, true), { loading: true })
  if (code !== 0) return
  // The app reads the clipboard too, and must not offer the user's own record.
  void writeStored('copyCode', data)
  if (await writeClipboard(data)) return popModalConfirm({ title: '已复制', content: data, showCancel: false })
  // Some browsers copy only while the user taps.
  popModalConfirm({
    title: '星口令',
    content: data,
    confirmText: '复制',
    success: async () => toast(s2t((await writeClipboard(data)) ? '已复制' : '复制失败'))
  })
}

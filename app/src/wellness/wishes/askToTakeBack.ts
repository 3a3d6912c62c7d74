import { popModalConfirm } from '@/core/sheets'

export const askToTakeBack = (success: () => unknown) =>
  popModalConfirm({
    title: '提示',
    content: '收回以后，这个愿望和它得到的好运都不在了，确定要收回吗？',
    success
  })

import type { PaymentChannel, SwitchApi } from '@korvani/contract'
import type { Answers } from '../core/answers'

export const switchAnswers: Answers<SwitchApi> = {
  '/Index/ShowIndexEtcd': ({ settings }) => {
    const { switches, tips, tools } = settings()
    return { ...switches, tips, index_utils: tools }
  },

  '/Pay/Payable': ({ settings }) => {
    const { channels, ...payment } = settings().payment
    const open = Object.entries(channels).filter(([, value]) => value)
    return {
      ...payment,
      channels: open.map(([type, value]) => ({
        type: type as PaymentChannel['type'],
        id: typeof value === 'string' ? value : ''
      }))
    }
  },

  '/GetShareWxMini/GetShareWxMini': ({ settings }) => settings().share_mini_program
}

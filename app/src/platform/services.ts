import { deviceInfo, handedToDevice, isSimulated } from './device'

/**
 * What other apps on a phone do for this one. Each operation resolves with the phone's report and rejects
 * with its report of a failure.
 */
export interface PhoneServices {
  /** Present where WeChat is installed. */
  weixin: {
    share: (card: WeixinCard) => Promise<unknown>
    launchMiniProgram: (target: { id: string; path: string; type: number }) => Promise<unknown>
    openCustomerServiceChat: (chat: { corpid: string; url: string }) => Promise<unknown>
  }
  appStore: {
    /** The phone decides whether it shows its prompt. */
    askForRating: () => Promise<unknown>
  }
}

export interface WeixinCard {
  scene: 'WXSceneSession'
  /** 0 opens a web page, 5 a mini program. */
  type: 0 | 5
  title: string
  summary: string
  imageUrl: string
  href: string
  miniProgram: { id: string; path: string; type: number; webUrl: string }
}

/** A browser has none of them. */
export async function findService<Id extends keyof PhoneServices>(id: Id): Promise<PhoneServices[Id] | undefined> {
  const missing = !isSimulated() || (id === 'appStore' && deviceInfo().system !== 'ios')
  return missing ? undefined : simulated[id]
}

const recorded = (service: string) => async (payload?: unknown) => {
  handedToDevice.push({ service, payload })
  return { errMsg: `${service}:ok` }
}

const simulated: PhoneServices = {
  weixin: {
    share: recorded('share'),
    launchMiniProgram: recorded('launchMiniProgram'),
    openCustomerServiceChat: recorded('openCustomerServiceChat')
  },
  appStore: { askForRating: recorded('askForRating') }
}

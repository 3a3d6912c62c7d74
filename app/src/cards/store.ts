import { fieldStore, merged, whenAsked } from '@/store/fields'

// A number is a position in the option list of the settings page, unless a remark says otherwise.

const cardSettings = {
  cardType: 0,
  passQuestion: false,
  useDirector: false,
  deckId: 1,
  showRemarkInput: false,
  showPlayMode: false
}

export const useTarot = fieldStore('tarot', {
  tarotSettings: whenAsked('setTarotSetting', merged({ showReverse: true, ...cardSettings }))
})

export const useLenormand = fieldStore('lenormand', {
  lenormandSettings: whenAsked('setLenormandSetting', merged({ showReverse: false, ...cardSettings }))
})

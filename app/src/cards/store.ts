import { fieldStore, stored, whenAsked } from '@/store/fields'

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
  tarotSettings: whenAsked('setTarotSetting', stored({ showReverse: true, ...cardSettings }))
})

export const useLenormand = fieldStore('lenormand', {
  lenormandSettings: whenAsked('setLenormandSetting', stored({ showReverse: false, ...cardSettings }))
})

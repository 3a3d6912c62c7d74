import { always, fieldStore, stored } from '@/store/fields'

/** The taps on the wooden fish, counted for one day. */
export const useMuyu = fieldStore('muyu', {
  muyuNumDate: always('setMuyuNumDate', stored('')),
  muyuNum: always('setMuyuNum', stored(0)),
  muyuWordType: always('setMuyuWordType', stored(0))
})

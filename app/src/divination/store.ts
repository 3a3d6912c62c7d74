import { fieldStore, stored, whenAsked } from '@/store/fields'

export const useQimen = fieldStore('qimen', {
  qimenSettings: whenAsked('setQimenSetting', stored({ showHouseNum: true, showHouseGua: true }))
})

import { fieldStore, merged, whenAsked } from '@/store/fields'

export const useQimen = fieldStore('qimen', {
  qimenSettings: whenAsked('setQimenSetting', merged({ showHouseNum: true, showHouseGua: true }))
})

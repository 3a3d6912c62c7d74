import { fieldStore, stored, whenAsked } from '@/store/fields'

export const qimenSettingsDefault = { showHouseNum: true, showHouseGua: true }

export const useQimen = fieldStore('qimen', {
  qimenSettings: whenAsked('setQimenSetting', stored(qimenSettingsDefault))
})

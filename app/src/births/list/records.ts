import { toRaw } from 'vue'
import { useBirthInfos } from '@/store/birthInfos'

/** All records, deleted ones too. There may be thousands: they are read without the detour that watches each field. */
export const allRecords = () => toRaw(useBirthInfos().birthInfoList).map(toRaw)

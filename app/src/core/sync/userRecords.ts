import { useArabicPoints } from '@/store/arabicPoints'
import { useChart } from '@/store/chart'
import { loadCustomChartStyles } from '@/store/chartStyles'
import { request } from '../requests/request'
import { syncOf } from './syncCall'

/** The arabic points that the user made. */
export const syncArabicPoints = syncOf({
  read: () => ({ list: useArabicPoints().arabicPoints }),
  ask: (lists, options) => request.post('/ArabicPoint/Sync', lists, options),
  keep: ({ list }) => {
    useArabicPoints().setArabicPoints(list)
  }
})

/** The chart styles that the user made. */
export const syncChartStyles = syncOf({
  read: () => ({ list: loadCustomChartStyles() }),
  ask: (lists, options) => request.post('/ChartStyles/Sync', lists, options),
  keep: ({ list }) => {
    useChart().updateChartStyleCustom(list)
  }
})

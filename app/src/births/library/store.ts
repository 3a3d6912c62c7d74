import type { BirthAnalysisCondition } from '@korvani/contract'
import { fieldStore, merged, whenAsked } from '@/store/fields'

/** The query of the research library. `category` holds a position on each level of the tree of categories. */
export const useBirthAnalysisSettings = fieldStore('birthAnalysisSettings', {
  birthAnalysisSettings: whenAsked(
    'setBirthAnalysisSettings',
    merged({
      birthPageCalc: { calcType: 0, houseType: 0 },
      category: [0, 0, 0],
      conditions: [] as BirthAnalysisCondition[]
    })
  )
})

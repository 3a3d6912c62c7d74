import { defineStore } from 'pinia'
import type { CustomArabicPoint } from '@korvani/contract'
import { always, stored, useFields, whenAsked } from './fields'

export const useArabicPoints = defineStore('arabicPoints', () => {
  const fields = useFields({
    /** The user's own, in their order. Those marked as deleted stay until the account knows. */
    arabicPoints: always('setArabicPoints', stored<CustomArabicPoint[]>([])),
    /** What charts show: built-in points by key, the user's own by id. */
    arabicPointsSelected: whenAsked('setArabicPointsSelected', stored(['Fortune', 'SpiritPoint'])),
    arabicPointsCustomSelected: whenAsked('setArabicPointsCustomSelected', stored<number[]>([])),
    onlyCustomArabic: always('setOnlyCustomArabic', stored(false)),
    arabicSingleAspect: always('setArabicSingleAspect', stored(false)),
    arabicSingleHostAspect: always('setArabicSingleHostAspect', stored(false)),
    arabicFullWord: always('setArabicFullWord', stored(false))
  })

  /** The account keeps the order by `top`, so a new order is a change of every point. */
  function setArabicPoints(points: CustomArabicPoint[]) {
    const update_time = Date.now()
    fields.setArabicPoints(points.map((point, index) => ({ ...point, top: points.length - index, update_time })))
  }

  return { ...fields, setArabicPoints }
})

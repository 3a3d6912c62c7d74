import * as v from 'valibot'
import { optionShape } from '../request'
import { houseSystemShape } from '../zhengyu/request'

export const selectionShape = v.object({
  zeri_settings: v.object({
    ming_sign_type: optionShape(2),
    earth_chart_type: optionShape(2),
    earth_house_type: houseSystemShape,
    zi_direction: optionShape(2),
    zi_direction_degree: v.pipe(v.number(), v.minValue(-360), v.maxValue(360))
  })
})
export type SelectionSettings = v.InferOutput<typeof selectionShape>['zeri_settings']

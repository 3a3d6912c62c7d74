import * as v from 'valibot'
import type { QimenApi } from '@korvani/contract'
import { optionShape } from '../../chinese/request'
import type { Handlers } from '../../core/handlers'
import { askedMomentShape } from '../moment'
import { qimenChart } from './chart'

const wishShape = v.pipe(
  v.object({
    type: optionShape(4),
    ju_type: v.union([v.literal(-1), optionShape(4)]),
    dun_type: optionShape(2),
    ju_num: v.pipe(v.number(), v.integer(), v.minValue(1), v.maxValue(9)),
    pan_type: optionShape(3),
    ji_type: optionShape(5),
    angan_type: optionShape(4)
  }),
  v.transform(({ type, ju_type, dun_type, ju_num, pan_type, ji_type, angan_type }) => ({
    kind: type,
    number: ju_type === -1 ? { isYin: dun_type === 1, number: ju_num } : { method: ju_type },
    plate: pan_type,
    lodging: ji_type,
    hidden: angan_type
  }))
)

export const qimenHandlers: Handlers<QimenApi> = {
  '/ChineseDivination/GetQimen': ({ readPart }) => qimenChart(readPart(askedMomentShape), readPart(wishShape))
}

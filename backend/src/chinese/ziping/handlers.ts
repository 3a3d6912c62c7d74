import * as v from 'valibot'
import type { ZipingApi } from '@korvani/contract'
import type { Handlers } from '../../core/handlers'
import { chineseBirthShape, optionShape, palaceShape, timeShape } from '../request'
import { zipingChart } from './chart'

const settingsShape = v.object({
  ...timeShape.entries,
  ...palaceShape.entries,
  shensha_level: optionShape(2),
  limit_zuo: v.boolean(),
  limit_dui: v.boolean()
})

const between = (least: number, most: number) => v.pipe(v.number(), v.integer(), v.minValue(least), v.maxValue(most))
const flowShape = v.object({
  liu_month_leap_type: optionShape(2),
  liu_type: between(-1, 5),
  daxian_index: between(-1, 11),
  year_index: between(0, 11),
  year: v.optional(between(1, 3200)),
  month: v.optional(between(1, 12)),
  day: v.optional(between(1, 30)),
  hour: v.optional(between(1, 12))
})

export const zipingHandlers: Handlers<ZipingApi> = {
  '/Ziping/GetZiping': ({ readPart }) =>
    zipingChart(readPart(chineseBirthShape), readPart(settingsShape), readPart(flowShape))
}

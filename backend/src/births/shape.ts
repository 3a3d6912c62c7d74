import * as v from 'valibot'
import { birthMoment, flag, lat, lng, sign, text, wholeNumber, zone } from '../core/checks'

/** A birth record as the app sends it. */
export const birthShape = v.object({
  id: wholeNumber,
  setType: v.optional(wholeNumber),
  type: v.pipe(wholeNumber, v.minValue(0), v.maxValue(14)),
  name: text(100),
  sex: v.picklist([1, 2]),
  ...birthMoment,
  delta: flag,
  address: text(200),
  lat_current: lat,
  lng_current: lng,
  address_current: text(200),
  zone_current: zone,
  sun: sign,
  moon: sign,
  asc: sign,
  remark: v.optional(text(5000)),
  keywords: text(1000),
  update_time: v.optional(wholeNumber),
  is_local: flag,
  is_del: flag,
  is_top: v.union([v.boolean(), flag])
})

import { orderTypes } from '@korvani/contract'

const page = '/pagesC/order-create/order-create'

/** The page on which goods are ordered. */
export const goodsOrder = (skuId?: number) => `${page}?orderType=${orderTypes.goods}&sku_id=${skuId}`
/** That for a place in an activity. */
export const activityOrder = (id?: number) => `${page}?orderType=${orderTypes.activity}&activity_id=${id}`

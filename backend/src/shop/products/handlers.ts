import * as v from 'valibot'
import { productTypes, type ProductApi } from '@korvani/contract'
import type { Handlers } from '../../core/handlers'
import { notices, products } from '../../money/products'

export const productHandlers: Handlers<Pick<ProductApi, '/Pay/ProductList'>> = {
  '/Pay/ProductList': ({ read }) => {
    const { product_type } = read(v.object({ product_type: v.picklist(Object.values(productTypes), '没有这类商品') }))
    const list = products
      .filter(({ type }) => type === product_type)
      .map(({ productNo, name, price_cent, desc }) => ({
        productNo,
        name,
        price: String(price_cent / 100),
        price_cent,
        desc
      }))
    return { list, tips: notices[product_type] }
  }
}

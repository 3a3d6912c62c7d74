/** 1 coins, 4 report vouchers, 5 dice vouchers, 6 card vouchers. */
export type ProductType = 1 | 4 | 5 | 6

export interface PayProduct {
  productNo: string
  name: string
  /** In yuan, as it is shown. */
  price: string
  price_cent: number
  desc: string
}

export interface ProductApi {
  '/Pay/ProductList': {
    body: { product_type: ProductType; product_no?: string }
    data: {
      list: PayProduct[]
      /** Takes the place of the page's own notice. */
      tips: string
    }
  }
}

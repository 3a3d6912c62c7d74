/** A variant of a product. Prices are in cents, pictures are addresses. */
export interface SkuInfo {
  id: number
  name: string
  /** The short name by which it is chosen. */
  sku_tag: string
  price: number
  /** What is left of it at the moment; 0 is sold out. */
  stock: number
  /** Empty: those of the product. */
  covers: string[]
  info_images: string[]
  /** Markup, as that of the product. */
  desc: string
  /** 0: free. */
  fee_freight: number
}

export interface SpuInfo {
  id: number
  name: string
  /** 1 on sale, 2 off the shelf, 3 sold out. */
  status: 1 | 2 | 3
  /** 1: the buyer is asked `confirm_msg` first. */
  need_confirm: 0 | 1
  confirm_msg: string
  /** Of the customer service for this product; may be empty. */
  client_id: string
  covers: string[]
  info_images: string[]
  desc: string
  /** At least one. */
  skus: SkuInfo[]
}

/** Leads to a product (1) or an article (2) by `id`, or to an address (3). */
export interface ShopBanner {
  image_url: string
  type: 1 | 2 | 3
  id: number
  url: string
}

export interface ProductCard {
  id: number
  name: string
  cover: string
  /** Of its cheapest variant. */
  price: number
  /** Of all its variants together. */
  stock: number
}

export interface GoodsApi {
  '/Sku/Index': { body: object; data: { banners: ShopBanner[]; tags: { tag: string; list: ProductCard[] }[] } }
  '/Sku/SpuInfo': { body: { id: number }; data: SpuInfo }
  '/Sku/PreviewSpuInfo': { body: { id: number }; data: SpuInfo }
  /** A variant by itself, with the product's covers when it has none. */
  '/Sku/Info': { body: { id: number }; data: SkuInfo }
}

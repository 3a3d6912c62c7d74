import * as v from 'valibot'
import type { GoodsApi, SkuInfo, SpuInfo } from '@korvani/contract'
import { wholeNumber } from '../../core/checks'
import type { Database } from '../../core/database'
import type { Handlers } from '../../core/handlers'
import { findSku, pictures, productOf, shop, type Sku } from './catalogue'
import { stockOf } from './stock'

export const goodsHandlers: Handlers<GoodsApi> = {
  '/Sku/Index': ({ db }) => ({
    banners: shop().banners.map(({ picture, type, id, url = '' }) => ({
      image_url: pictures([picture])[0] ?? '',
      type,
      id,
      url
    })),
    tags: shop().tags.map(({ tag, products }) => ({ tag, list: products.map((id) => cardOf(db, id)) }))
  }),

  '/Sku/SpuInfo': ({ db, read }) => spuInfo(db, read(idShape).id),
  '/Sku/PreviewSpuInfo': ({ db, read }) => spuInfo(db, read(idShape).id),

  '/Sku/Info': ({ db, read }) => {
    const { sku, covers } = findSku(read(idShape).id)
    return { ...skuInfo(db, sku), covers }
  }
}

const idShape = v.object({ id: wholeNumber })

function cardOf(db: Database, id: number) {
  const { name, covers, skus } = productOf(id)
  return {
    id,
    name,
    cover: pictures(covers)[0] ?? '',
    price: Math.min(...skus.map(({ price }) => price)),
    stock: skus.reduce((sum, sku) => sum + stockOf(db, sku), 0)
  }
}

function spuInfo(db: Database, id: number): SpuInfo {
  const { covers, info_images, skus, ...product } = productOf(id)
  return {
    ...product,
    client_id: '',
    covers: pictures(covers),
    info_images: pictures(info_images),
    skus: skus.map((sku) => skuInfo(db, sku))
  }
}

const skuInfo = (db: Database, sku: Sku): SkuInfo => ({
  ...sku,
  stock: stockOf(db, sku),
  covers: pictures(sku.covers),
  info_images: pictures(sku.info_images)
})

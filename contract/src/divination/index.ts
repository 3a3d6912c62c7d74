import type { HexagramApi } from './hexagrams'
import type { LiurenApi } from './liuren'
import type { QimenApi } from './qimen'

export * from './hexagrams'
export * from './liuren'
export * from './qimen'
export * from './shared'

/** Every Chinese way to ask, with its paths. */
export type DivinationApi = HexagramApi & LiurenApi & QimenApi

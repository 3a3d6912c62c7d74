import type { HexagramApi } from './hexagrams'

export * from './hexagrams'
export * from './shared'

/** Every Chinese way to ask, with its paths. */
export type DivinationApi = HexagramApi

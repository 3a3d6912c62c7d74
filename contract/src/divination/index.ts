import type { HexagramApi } from './hexagrams'
import type { LiurenApi } from './liuren'
import type { QimenApi } from './qimen'
import type { DivinationRecordApi } from './records'
import type { TaiyiApi } from './taiyi'

export * from './hexagrams'
export * from './liuren'
export * from './qimen'
export * from './records'
export * from './shared'
export * from './taiyi'

/** Every Chinese way to ask, and the readings of all kinds that people have kept. */
export type DivinationApi = HexagramApi & LiurenApi & QimenApi & TaiyiApi & DivinationRecordApi
